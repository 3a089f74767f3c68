/*
 * Lets many small games change themselves at random and checks after each frame that no component
 * was called out of order. The test makes two changes before each frame, and the Restless
 * components make more from inside their callbacks and routines through the same ChangeSomething,
 * so changes nest in one another. A budget per game, ChangesLeft, keeps this from growing without
 * end. Restless judges its own order; the test only collects the first mistake and names the seed
 * and frame with it.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Windowless;

namespace Ostrel.Tests.Scenes;

/// <summary>Scenes in which callbacks and routines change whatever they like. The order of callbacks holds nevertheless.</summary>
public sealed class RandomLifeTests
{
    /// <summary>
    /// Held per game, so each seed starts again with 400. Without a limit, components that add
    /// components from their callbacks could go on forever.
    /// </summary>
    private static readonly PerGame<int> ChangesLeft = new(static () => 400);

    [Fact]
    public void NoChangeAtAnyTimeBreaksTheOrderOfCallbacks()
    {
        for (int seed = 0; seed < 2500; seed++)
        {
            // Disposed at the end of each round, before the next game is made.
            using var game = new WindowlessGame(seed: seed);
            // Gives the scene change in ChangeSomething something to load.
            SceneLoader.Source = new OneRoot();
            for (int i = 0; i < 5; i++)
            {
                _ = new Scenode("Root");
            }

            for (int frame = 0; frame < 25; frame++)
            {
                ChangeSomething(Pick());
                ChangeSomething(Pick());
                game.Frame();
                // Looks at all components ever made in this game, destroyed ones too, and takes
                // the history of the first that is out of order, or null if there is none.
                string? mistake = Restless.All.Where(static one => !one.IsInOrder).Select(static one => one.History).FirstOrDefault();
                Assert.True(mistake == null, $"Seed {seed}, frame {frame}: {mistake}");
            }

            // A random change may start a routine on a component that cannot run one just then.
            // That refusal is the only error allowed.
            Assert.DoesNotContain(game.Host.Errors, static line => !line.Contains("can't start a routine"));
        }
    }

    /// <summary>Does one of all things that can be done to an object.</summary>
    internal static void ChangeSomething(Scenode? node)
    {
        // Pick gives null when the scene is empty. A dead or missing node returns before the
        // counter is touched, so it costs nothing.
        if (!node.IsAlive() || --ChangesLeft.Value < 0)
        {
            return;
        }

        var component = node.TryGet<Restless>();
        // A case whose condition fails, such as 10 on a node without a Restless, goes to the
        // default and removes the children instead.
        switch (Dice.Range(0, 16))
        {
            case 0:
                node.SetActive(false);
                break;
            case 1 or 2:
                node.SetActive(true);
                break;
            case 3:
                node.Destroy();
                break;
            case 4:
                node.DestroyNow();
                break;
            // A node must not be hung under itself or one of its descendants, as that would close
            // the tree into a ring.
            case 5 when Pick().Alive() is { } parent && !IsWithin(parent, node):
                node.SetParent(parent);
                break;
            case 6 or 7 or 8:
                node.Add<Restless>();
                break;
            case 9:
                _ = new Scenode("Child", node);
                break;
            case 10 when component != null:
                component.Destroy();
                break;
            case 11 when component != null:
                component.IsSwitchedOn = !component.IsSwitchedOn;
                break;
            case 12 when component != null:
                component.StartRoutine(component.Fidget());
                break;
            case 13:
                node.KeepAcrossScenes();
                break;
            // One in sixteen, times .3: about two changes in a hundred load a scene, so that most
            // of the time there is an old one left to disturb.
            case 14 when Dice.Value < .3f:
                SceneLoader.Load("Next");
                break;
            // A copy can bring a whole subtree of components that make changes of their own. It
            // therefore costs 40 on top of the one already taken, and none is made when 100 or
            // fewer are left.
            case 15 when ChangesLeft.Value > 100:
                ChangesLeft.Value -= 40;
                node.Instantiate(node);
                break;
            default:
                node.DestroyChildren(atOnce: Dice.Value < .5f);
                break;
        }
    }

    internal static Scenode? Pick()
    {
        // Copies the roots, then appends the children of each entry while walking the growing
        // list, so the whole active scene is gathered level by level. The index loop is needed
        // because a foreach does not allow the list to grow.
        var nodes = new List<Scenode>(SceneLoader.Active.Roots);
        for (int i = 0; i < nodes.Count; i++)
        {
            nodes.AddRange(nodes[i].Children);
        }

        return nodes.Count == 0 ? null : nodes[Dice.Range(0, nodes.Count)];
    }

    /// <summary>
    /// Climbs from node to the root. A node counts as within itself, and null as within nothing.
    /// </summary>
    private static bool IsWithin(Scenode? node, Scenode other)
    {
        while (node != null && node != other)
        {
            node = node.Parent;
        }

        return node != null;
    }

    private sealed class OneRoot : ISceneSource
    {
        public IEnumerator<float> Prepare(string name)
        {
            yield break;
        }

        public Scenode GetTemplate(string name)
        {
            // Both nodes are dormant, so the Restless here must get no callbacks. Its constructor
            // still enters it in Restless.All, so it is checked along with the others.
            var scene = Scenode.CreateDormant(name);
            var root = Scenode.CreateDormant("Root");
            root.Add<Restless>();
            root.SetParent(scene, keepWorld: false);
            return scene;
        }
    }
}
