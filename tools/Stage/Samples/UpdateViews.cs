/*
 * Shows the window for a new version and hands it Show itself as the callback, so that each
 * closing opens it again in another language.
 */
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Wallet;
using Velmora.StartUp;

namespace Stage.Samples;

/// <summary>The news of a new version, in the next language each time it is closed.</summary>
public sealed class UpdateViews : Sample
{
    private readonly Language[] languages = [Language.ZH, Language.PT, Language.TR, Language.EN];
    private int next;

    public override string About => "The news of a new version, in the next language each time it is closed";

    protected override void OnCreate() => Show();

    private void Show()
    {
        // The language is set before the view is made and filled. The remainder wraps the growing
        // counter: ZH, PT, TR, EN, then ZH again.
        MCacheInfoManager.Instance.cacheInfo.Language = languages[next++ % languages.Length];
        ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Fixed/VersionUpdateView")!.Instantiate(Node)
            .Get<VersionUpdateView>("View").SetData("", forceUpdate: false, Show);
    }
}
