using System.Numerics;

namespace Ostrel.Desktop;

/// <summary>Shows the game each press of a button, however short it is and however long the frames are: one frame sees it down, a later one up.</summary>
internal sealed class PressQueue
{
    /// <summary>Where the button went down and up, for what no frame has seen yet.</summary>
    private readonly Queue<Vector2> _places = [];

    private bool _wasDown;
    private int _waiting;

    public bool IsHeld { get; private set; }

    /// <summary>What this frame sees.</summary>
    public bool IsDown => (IsHeld || _waiting > 0) && !(_wasDown && _waiting > 0);

    /// <summary>Where the pointer was then, if this frame sees the button go down or up.</summary>
    public Vector2? Place => IsDown == _wasDown ? null : _places.Peek();

    /// <summary>Takes what the button has done last. A release without a press before it means that both have happened since the last call.</summary>
    public void Note(bool isPress, Vector2 place)
    {
        if (isPress == IsHeld)
        {
            _places.Enqueue(place);
        }

        _places.Enqueue(place);
        if (isPress || !IsHeld)
        {
            _waiting++;
        }

        IsHeld = isPress;
    }

    public void EndFrame()
    {
        bool isDown = IsDown;
        if (isDown != _wasDown)
        {
            _places.Dequeue();
        }

        if (isDown && !_wasDown)
        {
            _waiting--;
        }

        _wasDown = isDown;
    }
}
