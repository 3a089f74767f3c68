namespace Ostrel.Input;

/// <summary>For elements that answer the pointer above them.</summary>
public interface IHoverHandler
{
    void OnEnter();

    void OnLeave();
}
