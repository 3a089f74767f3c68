using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>
/// Puts its children in order from the upper left corner. It looks once a frame whether they have changed;
/// whoever needs the places at once calls <see cref="Arrange"/>.
/// </summary>
public abstract class LayoutGroup : StageletBehaviour, IUiElement, IAfterUpdates
{
    private int _signature;

    /// <summary>Free room inside the edges: left, top, right, bottom.</summary>
    public Vector4 Padding { get; set; }

    public Vector2 Spacing { get; set; }

    /// <summary>Whether its own rectangle follows what it holds.</summary>
    public bool FitsContent { get; set; }

    /// <summary>0 puts rows to the left, .5 to the middle, 1 to the right.</summary>
    public float Across { get; set; } = .5f;

    public void AfterUpdates()
    {
        int signature = GetSignature();
        if (signature != _signature)
        {
            Arrange();
        }
    }

    /// <summary>Places the children now.</summary>
    public void Arrange()
    {
        var room = Rect.Size - new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        var used = Place(room);
        if (FitsContent)
        {
            used += new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
            Rect.Size = KeepsWidth ? used with { X = Rect.Size.X } : used;
        }

        _signature = GetSignature();
    }

    private protected virtual bool KeepsWidth => false;

    protected override void OnStart() => Arrange();

    /// <summary>Places the children with <see cref="Put"/> and returns the room they take.</summary>
    protected abstract Vector2 Place(Vector2 room);

    /// <summary>Puts a child's upper left corner at a place, to the right and down from the padding.</summary>
    protected void Put(Scenode child, Vector2 corner)
    {
        var rect = child.Rect;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
        rect.AnchoredPosition = new Vector2(
            Padding.X + corner.X + rect.Size.X * rect.Pivot.X,
            -Padding.Y - corner.Y - rect.Size.Y * (1 - rect.Pivot.Y));
    }

    private int GetSignature()
    {
        var hash = default(HashCode);
        hash.Add(Rect.Size);
        hash.Add(Spacing);
        foreach (var child in Node.ChildList)
        {
            if (child.IsActiveSelf)
            {
                hash.Add(child.GetHashCode());
                hash.Add(child.Rect.Size);
            }
        }

        return hash.ToHashCode();
    }
}
