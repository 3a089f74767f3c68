using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>
/// What a camera can see: sprites, texts, particles, meshes. Visuals are drawn by sorting layer, then order, then their
/// place in the tree, later ones in front.
/// </summary>
public abstract class Visual : StageletBehaviour
{
    private int _sortingLayer;
    private int _order;

    public virtual int SortingLayer
    {
        get => _sortingLayer;
        set => Set(ref _sortingLayer, value);
    }

    public virtual int Order
    {
        get => _order;
        set => Set(ref _order, value);
    }

    /// <summary>The bit of its object's layer, kept by <see cref="VisualList"/>.</summary>
    internal uint LayerBit { get; set; }

    /// <summary>Whether drawing it went wrong; then it isn't tried again.</summary>
    internal bool HasFailed { get; set; }

    /// <summary>Draws what it shows into pictures of its own. All visuals are asked for that before the first camera draws.</summary>
    public virtual void Prepare(IGraphics graphics)
    {
    }

    /// <summary>Adds its quads. It may bring derived values up to date, but changes nothing that the game could notice.</summary>
    public abstract void Draw(Batch batch);

    private void Set(ref int field, int value)
    {
        if (field != value)
        {
            field = value;
            Node.Scene?.NoteChange();
        }
    }
}
