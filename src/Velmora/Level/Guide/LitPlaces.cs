using System.Numerics;
using Ostrel.Input;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;

namespace Velmora.Level.Guide;

/// <summary>Finds what a step is about on the sheet that darkens all else, wherever the window's size has put it.</summary>
/// <param name="step">The step.</param>
/// <param name="sheet">All places are seen from there.</param>
internal sealed class LitPlaces(LessonStep step, RectTransform sheet)
{
    /// <summary>On a narrower board all that is laid out beside it shrinks.</summary>
    public const float BoardWidth = 680;

    private readonly Scenode? element = step.Element.Length > 0 ? FindElement(step.Element) : null;

    /// <summary>The control that the step is about, if it isn't about cells.</summary>
    [Living]
    public Scenode? Element => element.Alive();

    /// <summary>Whether the player can still see it.</summary>
    public bool IsThere => step.Element.Length == 0 || Element is { IsActive: true };

    /// <summary>All cells; before a level the whole sheet.</summary>
    public Area GetBoard() => BoardState.current is { activeArea: var cells } && GameCamera.main != null
        ? FromBoard(new Area(new Vector2(cells.left, cells.down) * Project.main.slot_offset, new Vector2(cells.width, cells.height) * Project.main.slot_offset))
        : sheet.Rect;

    /// <summary>How large the words are, and what goes with them. A step may want them as large as beside a board of so many columns.</summary>
    public float GetScale()
    {
        float width = GetBoard().Size.X;
        int columns = step.Row.rescaleParameter;
        return MathF.Min((columns == 0 || BoardState.current is not { activeArea.width: var all } ? width : width / all * columns) / BoardWidth, 1);
    }

    /// <summary>A cell, also one that is missing on this board.</summary>
    public Area Find(int2 cell)
    {
        var middle = FieldAssistant.GetPlace(cell);
        var size = new Vector2(Project.main.slot_offset);
        return FromBoard(new Area(new Vector2(middle.X, middle.Y) - size / 2, size));
    }

    /// <summary>First the figures, then what is lit besides them.</summary>
    /// <param name="room">So much around it is lit, too.</param>
    /// <param name="inCells">Whether each cell of a figure counts alone.</param>
    public List<Area> GetLit(float room, bool inCells = false)
    {
        var areas = new List<Area>();
        foreach (var hole in step.Holes)
        {
            foreach (var area in hole.GetAreas(inCells))
            {
                areas.Add(FromBoard(area).Grow(room));
            }
        }

        if (Element is { } control)
        {
            areas.Add(sheet.Locate(control.Rect).Grow(room));
        }
        else if (step.Frame is { } frame)
        {
            areas.Add(new Area(sheet.Rect.Corner + sheet.Size * frame.Middle.Anchor + frame.Middle.Place - frame.Size / 2, frame.Size).Grow(room));
        }

        return areas;
    }

    private static Scenode? FindElement(string path)
    {
        string root = path[..path.IndexOf('/', StringComparison.Ordinal)];
        var node = UIManager.Instance.GetUIWindow<UIWindow>(root)?.Node ?? SceneLoader.Active.Roots.FirstOrDefault(node => node.Name == root);
        return node.Alive()?.TryFind(path.AsSpan(root.Length + 1));
    }

    private Area FromBoard(Area area)
    {
        var camera = GameCamera.main.fieldCamera;
        return sheet.Locate(UiView.ToWorld(camera.ToScreen(new Vector3(area.Corner, 0))), UiView.ToWorld(camera.ToScreen(new Vector3(area.End, 0))));
    }
}
