namespace Ostrel.Input;

/// <summary>For elements that act when the pointer is pressed and released on them.</summary>
public interface IClickHandler
{
    void OnClick(PointerInfo pointer);
}
