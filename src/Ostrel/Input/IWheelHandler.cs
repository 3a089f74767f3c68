namespace Ostrel.Input;

/// <summary>For elements that scroll.</summary>
public interface IWheelHandler
{
    void OnWheel(float notches);
}
