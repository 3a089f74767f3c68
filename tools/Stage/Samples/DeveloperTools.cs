using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.DebugTools.Menu;

namespace Stage.Samples;

/// <summary>The developer's menu, as development builds have it behind a button.</summary>
public sealed class DeveloperTools : Sample
{
    private Scenode menu = null!;

    public override string About => "the developer's menu with its commands and the editor of test tables";

    protected override void OnCreate()
    {
        menu = DeveloperMenu.Install();
        menu.Get<Button>("Button").Click();
    }

    protected override void OnDestroy() => menu.Destroy();
}
