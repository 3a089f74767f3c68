/*
 * Lets one switch between the home scene and a level by three buttons. OnCreate first wraps the
 * scene source in WithGarden, which answers for the lobby scene itself and passes other names on,
 * and then asks for the first switch. The wrapper has to be in place before that switch, or the
 * lobby would be sought in the wrapped source.
 */
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>Goes to a level and back behind the cover. The buttons stay, so that one can be impatient with them.</summary>
public sealed class Scenes : Sample
{
    public override string About => "the change of scenes, there and back, also when asked twice";

    protected override void OnCreate()
    {
        SceneLoader.Source = new WithGarden(SceneLoader.Source);
        SceneLoader.Loaded.Add(static scene =>
        {
            if (scene.Name == TessalyCommonConst.LobbySceneName)
            {
                ToastManager.Instance.HideLoadingTip2();
            }
        });
        // The bar hangs on the UI root and not on this sample's node or a scene, so a change of
        // scene does not take it away.
        var bar = new Scenode("Bar", UiRoot.Instance.Node) { Lift = 300000 };
        (bar.Rect.AnchorMin, bar.Rect.AnchorMax) = (new(.5f, 1), new(.5f, 1));
        Add(bar, "Home", -180, GameBase.Scenes.Home);
        Add(bar, "Level", 0, GameBase.Scenes.Game);
        // Two scenes on one button make one click call SwitchScene twice in a row, the second time
        // without waiting for the first change.
        Add(bar, "Both", 180, GameBase.Scenes.Home, GameBase.Scenes.Game);
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
    }

    private static void Add(Scenode bar, string name, float x, params GameBase.Scenes[] scenes)
    {
        var button = ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Parts/ButtonBlue")!.Instantiate(bar, name);
        button.Rect.Size = new(170, 88);
        button.Rect.AnchoredPosition = new(x, -50);
        button.Get<Label>("Text").Text = name;
        button.Get<Button>().Clicked.Add(() => Array.ForEach(scenes, GameBase.Instance.SwitchScene));
    }

    /// <summary>Until there is a home screen, a garden stands in for it.</summary>
    private sealed class WithGarden(ISceneSource others) : ISceneSource
    {
        private const string Garden = """
            <node name="Home">
              <Camera name="Camera" fitsCanvas="true"/>
              <UiCanvas name="Canvas" layer="UI" size="750 1334">
                <Image name="Garden" sprite="Packaged/Title/background"><add.Backdrop/></Image>
              </UiCanvas>
            </node>
            """;

        /// <summary>
        /// The garden has no scene of its own to prepare, so the lobby's name is exchanged for that
        /// of the Init scene.
        /// </summary>
        public IEnumerator<float> Prepare(string name) => others.Prepare(name == TessalyCommonConst.LobbySceneName ? nameof(GameBase.Scenes.Init) : name);

        public Scenode GetTemplate(string name) => name == TessalyCommonConst.LobbySceneName
            ? new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(Garden, nameof(Garden))
            : others.GetTemplate(name);
    }
}
