using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>
/// Brings pictures to the graphics card before they are seen, so that no frame has to wait for them. Whatever still lacks some stays hidden
/// for these few frames.
/// </summary>
public sealed class PageSupply
{
    private static readonly PerGame<PageSupply> Slot = new(() => new PageSupply(RunningGame.Current.Host.Graphics));

    private readonly IGraphics _graphics;
    private readonly PageFinder _finder = new();
    private readonly List<Page> _ordered = [];
    private readonly List<Scenode> _newcomers = [];
    private Batch? _sketch;
    private Visual? _cover;
    private bool _lacksPages;

    private PageSupply(IGraphics graphics) => _graphics = graphics;

    /// <summary>Whether something behind the cover isn't complete yet.</summary>
    public static bool LacksPages => Slot.Value._lacksPages;

    /// <summary>Whether something that was ordered isn't there yet.</summary>
    public static bool HasOrders => Slot.Value._ordered.Count > 0;

    /// <summary>Whoever sets it covers the whole window with it: nothing behind is drawn before all of it is complete.</summary>
    public static void SetCover(Visual? cover) => (Slot.Value._cover, Slot.Value._lacksPages) = (cover, false);

    /// <summary>For pictures that are seen soon.</summary>
    public static void Order(IEnumerable<Sprite?> sprites)
    {
        var supply = Slot.Value;
        if (supply._graphics.Power != GraphicsPower.None)
        {
            supply._ordered.AddRange(sprites.OfType<Sprite>().Select(static sprite => sprite.Page).Distinct());
        }
    }

    /// <summary>Hides what stands at and below a node until it is complete and all that was ordered is there.</summary>
    public static void ShowComplete(Scenode node)
    {
        var supply = Slot.Value;
        if (supply._graphics.Power != GraphicsPower.None)
        {
            supply._newcomers.Add(node);
        }
    }

    internal static PageSupply Current => Slot.Value;

    /// <summary>Whether a visual isn't to be seen yet.</summary>
    internal bool Hides(Visual visual)
    {
        foreach (var newcomer in _newcomers)
        {
            if (IsBelow(visual.Node, newcomer))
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

        if (_newcomers.Count > 0)
        {
            _newcomers.RemoveAll(MayAppear);
        }

        var cover = _cover.Alive();
        _lacksPages = cover is { IsEnabled: true } && !IsCompleteBehind(cover);
        return _lacksPages ? cover : null;
    }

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

    private bool MayAppear(Scenode node)
    {
        if (!node.IsAlive())
        {
            return true;
        }

        foreach (var visual in VisualList.Sorted)
        {
            if (IsBelow(visual.Node, node))
            {
                Sketch(visual);
            }
        }

        return HasAllPages() && _ordered.Count == 0;
    }

    private bool IsCompleteBehind(Visual cover)
    {
        var cameras = CameraList.Main;
        bool isBehind = true;
        for (int i = 0; i < cameras.Count && isBehind; i++)
        {
            if (cameras[i].Target != null)
            {
                continue;
            }

            foreach (var visual in VisualList.Sorted)
            {
                if ((visual.LayerBit & cameras[i].Mask) == 0)
                {
                    continue;
                }

                if (ReferenceEquals(visual, cover))
                {
                    isBehind = false;
                    break;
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
