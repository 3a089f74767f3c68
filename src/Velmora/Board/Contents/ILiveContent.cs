using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;

namespace Velmora.Board.Contents;

/// <summary>
/// Everything that lives on the board: cells, pieces, goals, the level's rule. <see cref="Initialize"/> comes when it has been
/// made from its template, <see cref="OnKill"/> once when it goes.
/// </summary>
public abstract class ILiveContent : StageletBehaviour
{
    private static readonly PerGame<List<ILiveContent>> All = new(() => []);

    private bool isKilled;

    /// <summary>In the order in which they came.</summary>
    public static List<ILiveContent> all => All.Value;

    /// <summary>The template that it was made from.</summary>
    [RuntimeOnly]
    public Scenode? original { get; set; }

    public static void Add(ILiveContent clone)
    {
        clone.Initialize();
        all.Add(clone);
    }

    public static void KillEverything()
    {
        foreach (var content in all.ToArray())
        {
            content.Kill();
        }
    }

    public static void Clear()
    {
        KillEverything();
        all.Clear();
    }

    public static List<T> GetAll<T>(Func<T, bool>? condition = null, ILiveContent? original = null)
        where T : class
    {
        var found = new List<T>();
        foreach (var content in all)
        {
            if (IsSought(content, original) && content is T sought && (condition == null || condition(sought)))
            {
                found.Add(sought);
            }
        }

        return found;
    }

    public static int Count<T>(Func<T, bool>? condition = null, ILiveContent? original = null)
        where T : class => GetAll(condition, original).Count;

    public static bool Contains<T>(Func<T, bool>? condition = null, ILiveContent? original = null)
        where T : class
    {
        foreach (var content in all)
        {
            if (IsSought(content, original) && content is T sought && (condition == null || condition(sought)))
            {
                return true;
            }
        }

        return false;
    }

    public virtual void Initialize()
    {
    }

    public virtual void OnKill()
    {
    }

    public void Kill()
    {
        if (!isKilled)
        {
            isKilled = true;
            all.Remove(this);
            OnKill();
            Node.Destroy();
        }
    }

    /// <summary>Whether both were made from the same template, or one is the other's.</summary>
    public bool EqualContent(ILiveContent? content)
    {
        if (content == null || ReferenceEquals(content, this))
        {
            return content != null;
        }

        if (original.IsAlive() && content.original.IsAlive())
        {
            return original == content.original;
        }

        return ReferenceEquals(content.original, Node) || ReferenceEquals(original, content.Node);
    }

    protected override void OnDestroy() => Kill();

    private static bool IsSought(ILiveContent content, ILiveContent? original) =>
        original == null || ReferenceEquals(content.original, original.Node);
}
