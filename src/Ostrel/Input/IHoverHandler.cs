namespace Ostrel.Input;

/// <summary>For elements that answer the pointer above them. A shape that they give it is theirs until it leaves.</summary>
public interface IHoverHandler
{
    void OnEnter();

    void OnLeave();
}
