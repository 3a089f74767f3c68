namespace Ostrel.Input;

/// <summary>For elements that want the pointer's button. Whoever has it also gets the release, wherever that happens.</summary>
public interface IPressHandler
{
    void OnPress(PointerInfo pointer);

    void OnRelease(PointerInfo pointer);
}
