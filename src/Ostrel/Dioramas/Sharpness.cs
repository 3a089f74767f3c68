using Ostrel.Drawing;
using Ostrel.Timing;

namespace Ostrel.Dioramas;

/// <summary>
/// How finely models are drawn: at twice the size, which makes smooth edges. Machines on which that holds up a moving eye draw
/// at single size until the eye rests, and the weakest always.
/// </summary>
internal sealed class Sharpness(Quality quality)
{
    private const float SlowFrame = .024f;
    private const int FramesToTell = 3;
    private const float Rest = .12f;

    private int _slowFrames = quality < Quality.High ? FramesToTell : 0;
    private float _still = Rest;

    /// <param name="isMoving">Whether the eye has moved since the last frame.</param>
    /// <returns>Pixels of the picture for one of the window.</returns>
    public int Choose(bool isMoving)
    {
        if (quality == Quality.Low)
        {
            return 1;
        }

        if (!isMoving)
        {
            _still += Clock.UnscaledStep;
            if (_still >= Rest)
            {
                // Next time a single slow frame tells it.
                _slowFrames = quality < Quality.High ? FramesToTell : Math.Min(_slowFrames, FramesToTell - 1);
                return 2;
            }
        }
        else
        {
            // The first frame of a movement has not waited for one before it.
            bool isSlow = _still == 0 && Clock.UnscaledStep > SlowFrame;
            _slowFrames = isSlow ? _slowFrames + 1 : _slowFrames >= FramesToTell ? _slowFrames : 0;
            _still = 0;
        }

        return _slowFrames >= FramesToTell ? 1 : 2;
    }
}
