using Ostrel.Timing;

namespace Ostrel.Rooms;

/// <summary>
/// How finely the room is drawn: at twice its size, which makes smooth edges. Machines on which that holds up a moving eye draw it
/// at single size until the eye rests.
/// </summary>
internal sealed class RoomDetail
{
    private const float SlowFrame = .024f;
    private const int FramesToTell = 3;
    private const float Rest = .12f;

    private int _slowFrames;
    private float _still = Rest;

    public int Choose(bool isMoving)
    {
        if (!isMoving)
        {
            _still += Clock.UnscaledStep;
        }
        else
        {
            // The first frame of a movement has not waited for one before it.
            _slowFrames = _still == 0 && Clock.UnscaledStep > SlowFrame ? _slowFrames + 1 : Math.Min(_slowFrames, FramesToTell);
            _still = 0;
        }

        return _still < Rest && _slowFrames >= FramesToTell ? 1 : 2;
    }
}
