using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>
/// Brings pictures to the graphics card before they are seen, so that no frame has to wait for them. Whatever still lacks some stays hidden
/// for these few frames: it neither moves nor answers to the pointer.
/// </summary>
public sealed class PageSupply
{
    private static readonly PerGame<PageSupply> Slot = new(() => new PageSupply(RunningGame.Current.Host.Graphics));

    private readonly IGraphics _graphics;
    private readonly PageFinder _finder = new();
    private readonly List<Page> _ordered = [];
    private readonly Dictionary<Scenode, Page[]> _newcomers = [];
    private Batch? _sketch;
    private Visual? _cover;
    private bool _lacksPages;
    private bool _isNeeded;

    private PageSupply(IGraphics graphics) => (_graphics, _isNeeded) = (graphics, graphics.Power != GraphicsPower.None);

    /// <summary>Whether something behind the cover isn't complete yet, or nobody has looked since the cover was set.</summary>
    public static bool LacksPages => Slot.Value._lacksPages;

    /// <summary>Whether something that was ordered isn't there yet.</summary>
    public static bool HasOrders => Slot.Value._ordered.Count > 0;

    /// <summary>For a game whose window isn't drawn: nothing in it waits to be seen, and pictures that are taken of it are complete anyway.</summary>
    public static void SwitchOff() => Slot.Value._isNeeded = false;

    /// <summary>Whoever sets it covers the whole window with it: nothing behind is drawn before all of it is complete.</summary>
    public static void SetCover(Visual? cover)
    {
        var supply = Slot.Value;
        (supply._cover, supply._lacksPages) = (cover, cover.IsAlive() && supply._isNeeded);
    }

    /// <summary>For pictures that are seen soon.</summary>
    public static void Order(IEnumerable<Sprite?> sprites)
    {
        var supply = Slot.Value;
        if (supply._isNeeded)
        {
            supply._ordered.AddRange(GetPages(sprites));
        }
    }

    /// <summary>Hides what stands at and below a node until it is complete.</summary>
    /// <param name="node">The node.</param>
    /// <param name="sprites">What it will show later on, and needs from the beginning.</param>
    public static void ShowComplete(Scenode node, IEnumerable<Sprite?>? sprites = null)
    {
        var supply = Slot.Value;
        if (supply._isNeeded)
        {
            supply._newcomers[node] = [.. GetPages(sprites ?? [])];
        }
    }

    internal static PageSupply Current => Slot.Value;

    /// <summary>Whether what stands on a node isn't to be seen yet.</summary>
    internal bool Hides(Scenode node)
    {
        foreach (var (newcomer, _) in _newcomers)
        {
            if (IsBelow(node, newcomer))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Takes care of what is still missing, once a frame.</summary>
    /// <returns>The cover, if nothing behind it can be drawn yet.</returns>
    internal Visual? Update()
    {
        if (_ordered.Count > 0)
        {
            _ordered.RemoveAll(_graphics.Prepare);
        }

        foreach (var (newcomer, pages) in _newcomers)
        {
            if (IsComplete(newcomer, pages))
            {
                _newcomers.Remove(newcomer);
            }
        }

        var cover = _cover.Alive();
        _lacksPages = cover is { IsEnabled: true } && !IsCompleteBehind(cover);
        return _lacksPages ? cover : null;
    }

    private static IEnumerable<Page> GetPages(IEnumerable<Sprite?> sprites) => sprites.OfType<Sprite>().Select(static sprite => sprite.Page).Distinct();

    private static bool IsBelow(Scenode node, Scenode top)
    {
        for (var parent = node; parent != null; parent = parent.Parent)
        {
            if (ReferenceEquals(parent, top))
            {
                return true;
            }
        }

        return false;
    }

    private bool IsComplete(Scenode node, Page[] pages)
    {
        if (!node.IsAlive())
        {
            return true;
        }

        _finder.Pages.UnionWith(pages);
        foreach (var visual in VisualList.Sorted)
        {
            if (IsBelow(visual.Node, node))
            {
                Sketch(visual);
            }
        }

        return HasAllPages();
    }

    private bool IsCompleteBehind(Visual cover)
    {
        var cameras = CameraList.Main;
        for (int i = 0; i < cameras.Count; i++)
        {
            foreach (var visual in cameras[i].Target == null ? VisualList.Sorted : [])
            {
                if ((visual.LayerBit & cameras[i].Mask) == 0)
                {
                    continue;
                }

                if (ReferenceEquals(visual, cover))
                {
                    return HasAllPages();
                }

                Sketch(visual);
            }
        }

        return HasAllPages();
    }

    private void Sketch(Visual visual)
    {
        if (visual.IsEnabled && !visual.HasFailed)
        {
            Painter.Draw(visual, _sketch ??= new Batch(_finder));
        }
    }

    /// <summary>Asks for the pages of all that has been sketched.</summary>
    private bool HasAllPages()
    {
        _sketch?.Flush();
        _sketch?.BeginFrame(); // It would keep the pages.
        bool hasAll = true;
        foreach (var page in _finder.Pages)
        {
            hasAll &= _graphics.Prepare(page);
        }

        _finder.Pages.Clear();
        return hasAll;
    }
}
