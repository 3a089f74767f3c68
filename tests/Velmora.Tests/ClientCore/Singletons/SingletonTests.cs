/*
 * Runs the kinds of single object and the "main" of a StageletBehaviourAssistant through creation,
 * a change of scene and a restart, using small private subclasses. A test starts with its own
 * WindowlessGame from NewGame; the field holding it is released by Dispose and replaced halfway by
 * ANewGameStartsClean. ChangeScene loads an empty scene from EmptyScenes, so whatever is still
 * there afterwards has outlived the old scene by its own rules.
 */
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.ClientCore.Singletons;

namespace Velmora.Tests.ClientCore.Singletons;

/// <summary>Who creates the single objects of the game, how long they live, and that a new game has none of the old one's.</summary>
public sealed class SingletonTests : IDisposable
{
    private WindowlessGame game = NewGame();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AManagerIsMadeOnceAndSurvivesTheChangeOfScenes()
    {
        var clerk = Clerk.Instance;
        Assert.Equal(1, clerk.Initialisations);
        Assert.Equal($"{typeof(Clerk).FullName} (Singleton)", clerk.Node.Name);

        ChangeScene();

        Assert.Same(clerk, Clerk.Instance);
        Assert.Equal(1, clerk.Initialisations);
    }

    [Fact]
    public void AManagerOfTheSceneGoesWithItsScene()
    {
        var placed = new Scenode("Desk").Add<Clerk>();
        Assert.Same(placed, Clerk.Instance);
        // InitImmediately has not run for a manager placed by hand. It runs when Instance has to
        // make the object itself, which is why the replacement below counts 1.
        Assert.Equal(0, placed.Initialisations);

        ChangeScene();

        Assert.NotSame(placed, Clerk.Instance);
        Assert.Equal(1, Clerk.Instance.Initialisations);
    }

    [Fact]
    public void ASceneSingletonStaysUntilItIsDestroyedItself()
    {
        Assert.True(Host.Instance == null);
        var first = new Scenode("Host").Add<Host>();
        // The guest hangs below the host's node, so surviving the change together shows that the
        // whole branch is kept.
        var guest = new Scenode("Guest", first.Node).Add<Guest>();
        ChangeScene();
        Assert.Same(first, Host.Instance);
        Assert.Same(guest, first.Node.Get<Guest>("Guest"));

        // The second host comes while the first still holds the place; it takes over once the
        // first is destroyed and a frame has passed.
        var second = new Scenode("Host").Add<Host>();
        first.Node.Destroy();
        game.Frame();
        Assert.Same(second, Host.Instance);

        second.Destroy();
        game.Frame();
        Assert.True(Host.Instance == null);
    }

    [Fact]
    public void PlainSingletonsAreInitialisedInsideTheFirstAccess()
    {
        Assert.True(Pass.Instance.IsInit);
        // Init of Pass reads Instance while the access that creates it is still running. Getting
        // the same object proves that it is stored before Init is called.
        Assert.Same(Pass.Instance, Pass.Instance.SeenByInit);
        Assert.Same(Tool.Instance, Tool.Instance);
    }

    [Fact]
    public void MainIsTheOneThatEnteredTheSceneLast()
    {
        // A dormant template has not entered the scene, so its helper must not become main.
        var template = Scenode.CreateDormant("Template");
        template.Add<Helper>();
        Assert.True(Helper.main == null);

        // An inactive node does count as entering, unlike the template.
        var hidden = new Scenode("Hidden");
        hidden.SetActive(false);
        var first = hidden.Add<Helper>();
        Assert.Same(first, Helper.main);

        var second = new Scenode("Second").Add<Helper>();
        // Keeping the older node must not make its helper main again. When the second one goes
        // with the scene, main becomes null and does not fall back to the first.
        hidden.KeepAcrossScenes();
        Assert.Same(second, Helper.main);

        ChangeScene();
        Assert.True(Helper.main == null);
    }

    [Fact]
    public void ANewGameStartsClean()
    {
        var (clerk, pass, tool) = (Clerk.Instance, Pass.Instance, Tool.Instance);
        new Scenode("Host").Add<Host>();
        new Scenode("Helper").Add<Helper>();

        game.Dispose();
        // The field takes the new game, so Dispose releases that one; the old game is already
        // closed above.
        game = NewGame();

        Assert.True(Host.Instance == null && Helper.main == null);
        Assert.NotSame(clerk, Clerk.Instance);
        Assert.NotSame(pass, Pass.Instance);
        Assert.NotSame(tool, Tool.Instance);
    }

    private static WindowlessGame NewGame()
    {
        var game = new WindowlessGame();
        SceneLoader.Source = new EmptyScenes();
        return game;
    }

    private void ChangeScene()
    {
        // EmptyScenes reports no progress to wait for, so a single frame completes the change.
        SceneLoader.Load("Next");
        game.Frame();
    }

    private sealed class EmptyScenes : ISceneSource
    {
        public IEnumerator<float> Prepare(string name)
        {
            yield break;
        }

        public Scenode GetTemplate(string name) => Scenode.CreateDormant(name);
    }

    private sealed class Clerk : Manager<Clerk>
    {
        public int Initialisations { get; private set; }

        protected override void InitImmediately() => Initialisations++;
    }

    private sealed class Host : StageletSingleton<Host>;

    private sealed class Guest : StageletSingleton<Guest>;

    private sealed class Helper : StageletBehaviourAssistant<Helper>;

    private sealed class Tool : CommonSingleton<Tool>;

    /// <summary>
    /// An abstract step between BaseManager and the leaf: the type argument is already Pass, so
    /// Instance yields a Pass.
    /// </summary>
    private abstract class Activity : BaseManager<Pass>;

    private sealed class Pass : Activity
    {
        public Pass? SeenByInit { get; private set; }

        public override void Init()
        {
            base.Init();
            SeenByInit = Instance;
        }
    }
}
