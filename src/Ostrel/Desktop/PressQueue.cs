namespace Ostrel.Desktop;

/// <summary>Shows the game each press of a button, however short it is and however long the frames are: one frame sees it down, a later one up.</summary>
internal sealed class PressQueue
{
    private bool _wasDown;
    private int _waiting;

    public bool IsHeld { get; private set; }

    /// <summary>What this frame sees.</summary>
    public bool IsDown => (IsHeld || _waiting > 0) && !(_wasDown && _waiting > 0);

    /// <summary>Takes what the button has done last. A release without a press before it means that both have happened since the last call.</summary>
    public void Note(bool isPress)
    {
        if (isPress || !IsHeld)
        {
            _waiting++;
        }

        IsHeld = isPress;
    }

    public void EndFrame()
    {
        bool isDown = IsDown;
        if (isDown && !_wasDown)
        {
            _waiting--;
        }

        _wasDown = isDown;
    }
}
