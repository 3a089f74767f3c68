using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.View;

/// <summary>The ground that a set of cells stands on: a floor with a frame round it, whatever the shape. Its template sets the look.</summary>
public sealed class SlotRenderer : StageletBehaviour
{
    private SlotMesh? mesh;

    /// <summary>The picture of a cell.</summary>
    public Sprite? cell;

    /// <summary>Cells that hang together: see <see cref="PatchBuilder"/>.</summary>
    public Sprite? patch;

    public Sprite? hollowPatch;

    /// <summary>What lies under the cells' pictures; only seen if there are bands.</summary>
    public Colour floor = Colour.White;

    /// <summary>From the outermost to the innermost; each covers what is further in of those before.</summary>
    public List<GroundRim> rims = [];

    /// <summary>How many of the units in which bands and radii are given make up a cell.</summary>
    public float unitsACell = 74;

    /// <summary>Rounds corners that stick out.</summary>
    public float cornerRadius;

    /// <summary>Rounds corners that point inwards; larger than the widest band.</summary>
    public float hollowRadius;

    /// <summary>Its place between the other pictures of the board.</summary>
    public int sorting;

    /// <summary>The cells of the last rebuild.</summary>
    [RuntimeOnly]
    public List<int2> slots { get; private set; } = [];

    /// <summary>The side of a cell in world units.</summary>
    internal float CellSize => Project.main != null ? Project.main.slot_offset : .77f;

    public void Rebuild(List<int2> slots)
    {
        this.slots = slots;
        Rebuild();
    }

    public void Rebuild()
    {
        if (!mesh.IsAlive())
        {
            mesh = Node.GetOrAdd<SlotMesh>();
        }

        mesh.Order = sorting;
        mesh.Show(this);
    }

    public void Clear()
    {
        slots = [];
        Rebuild();
    }
}
