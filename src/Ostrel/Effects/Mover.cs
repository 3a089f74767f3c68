using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Ostrel.Effects;

/// <summary>
/// Moves its object in its place: a squash, a wobble, a pulse. Where the object stands when a movement begins is where it comes
/// back to. Light and alpha go to a <see cref="SpriteVisual"/> on the same object.
/// </summary>
public sealed class Mover : StageletBehaviour, IEveryFrame
{
    private MotionTrack _track;
    private SpriteVisual? _picture;
    private Vector3 _place;
    private Vector3 _scale;
    private float _angle;
    private float _alpha;
    private float _worldUnit;
    private bool _isStill;

    /// <summary>Where motions come from by name, and whose blows hold them.</summary>
    public EffectField? Field { get; set; }

    /// <summary>The movement that it is making now.</summary>
    public Motion? Motion => _track.Motion;

    /// <summary>The movement that it makes whenever there is no other.</summary>
    public Motion? Idle { get; set; }

    /// <summary>It goes on while the game's time stands still.</summary>
    public bool IgnoresPause { get; set; }

    /// <summary>How many times larger it is than the things for which movements are written: it moves as much further.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Begins a movement of the field's book; see <see cref="MotionTrack.Play"/>.</summary>
    public void Play(string motion, float strength = 1, float delay = 0)
    {
        if (Field.Alive()?.Book is { } book)
        {
            Play(book.GetMotion(motion), strength, delay);
        }
    }

    /// <summary>Shows one moment of a movement and stands still there, until another one begins.</summary>
    public void Show(Motion motion, float time)
    {
        Play(motion, delay: -time);
        _isStill = true;
    }

    /// <summary>Lets a movement that goes on for ever end with its round.</summary>
    public void Complete() => _track.IsLastRound = true;

    public void Play(Motion motion, float strength = 1, float delay = 0)
    {
        _isStill = false;
        if (_track.Motion == null)
        {
            _picture = Node.TryGet<SpriteVisual>();
            (_place, _scale, _angle) = (Transform.LocalPosition, Transform.LocalScale, Transform.LocalAngle);
            _alpha = _picture.IsAlive() ? _picture.Alpha : 1;
            _worldUnit = Node.Parent.Alive()?.Transform.Scale.X is > 0 and var scale ? 1 / scale : 1;
        }

        _track.Play(motion, strength, delay);
        Take(_track.Pose);
    }

    /// <summary>Ends the movement at once.</summary>
    public void Stop()
    {
        _isStill = false;
        if (_track.Motion != null)
        {
            _track.Stop();
            Take(Pose.Rest);
        }
    }

    public void EveryFrame()
    {
        if (_isStill)
        {
            return;
        }

        if (_track.Motion != null)
        {
            _track.Update(IgnoresPause && Clock.Scale == 0 ? Clock.UnscaledStep : Field.IsAlive() ? Field.Step : Clock.Step);
            Take(_track.Pose);
        }
        else if (Idle != null)
        {
            Play(Idle);
        }
    }

    protected override void OnDisable() => Stop();

    private void Take(Pose pose)
    {
        Transform.LocalPosition = _place + new Vector3(pose.Offset * (_worldUnit * Size), 0);
        Transform.LocalScale = _scale * new Vector3(pose.Scale, 1);
        Transform.LocalAngle = _angle + pose.Turn;
        if (_picture.IsAlive())
        {
            _picture.Light = pose.Light;
            _picture.Alpha = _alpha * pose.Alpha;
        }
    }
}
