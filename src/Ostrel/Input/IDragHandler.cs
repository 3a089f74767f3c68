namespace Ostrel.Input;

/// <summary>
/// For elements that are dragged. Once the pointer has moved far enough with its button down, the nearest of
/// them takes it over, and a button that was pressed lets go without a click.
/// </summary>
public interface IDragHandler
{
    /// <summary>Whether it moves on its own. Then a press takes hold of it at once, and is meant for nothing that lies on it.</summary>
    bool IsMoving => false;

    /// <param name="pointer">Where its button went down.</param>
    void OnDragStart(PointerInfo pointer);

    void OnDrag(PointerInfo pointer);

    void OnDragEnd(PointerInfo pointer);
}
