using System.Numerics;

namespace Ostrel.Effects;

/// <summary>A place for one playing effect; the places are used again and again.</summary>
internal sealed class RunningEffect
{
    /// <summary>How many particles each emitter has let out so far.</summary>
    public readonly int[] Emitted = new int[Effects.Effect.MostEmitters];

    public Effect? Effect;
    public int Generation;
    public Cue Cue;
    public Vector2 At;

    /// <summary>Enlarges it, also what it has let out already if that stays with it.</summary>
    public float Zoom;

    /// <summary>How far away it is, see <see cref="Drawing.Vertex.Distance"/>.</summary>
    public float Distance;

    public float Age;
    public float End;
    public bool IsStopped;
    public int JoltsDone;

    /// <summary>Where it was a frame ago. What it lets out while moving is strewn along the way.</summary>
    public Vector2 LastAt;

    public void Begin(Effect effect, in Cue cue)
    {
        Effect = effect;
        Generation++;
        Cue = cue;
        At = LastAt = cue.At;
        Zoom = 1;
        Distance = 0;
        Age = -cue.Delay;
        End = effect.End;
        IsStopped = false;
        JoltsDone = 0;
        Array.Clear(Emitted);
    }

    /// <summary>Gives the place back, and lets go of what the effect went along with.</summary>
    public void Free()
    {
        Effect = null;
        Cue = default;
    }

    /// <summary>Lets nothing more out, but stays for the particles that go with it.</summary>
    public void Stop()
    {
        if (!IsStopped && Effect != null)
        {
            IsStopped = true;
            End = Age + Effect.Afterlife;
        }
    }
}
