using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Ostrel.Effects;

/// <summary>
/// Plays effects in game time; <see cref="EffectView"/>s show them. Everything is allocated when it is created: playing allocates
/// nothing. What is begun in a frame is seen in it. Switched off, it forgets all and plays nothing.
/// </summary>
public sealed class EffectField : StageletBehaviour, IAfterUpdates
{
    private const int MostEffects = 256;

    /// <summary>In a chain of blows only the first one holds the picture, or the chain would crawl.</summary>
    private const float TimeBetweenHolds = .5f;

    private readonly Shake _shake = new();
    private ParticlePool _particles = null!;
    private ParticleMaker _maker = null!;
    private RunningEffect[] _running = [];
    private float _held;
    private float _sinceHold = TimeBetweenHolds;

    public EffectBook? Book { get; set; }

    /// <summary>How far the picture trembles now; for whoever moves the camera.</summary>
    public Vector2 ShakeOffset => _shake.Offset;

    /// <summary>
    /// True for the few frames in which a blow holds the picture. Movements of pieces should stand still
    /// too; the rules of the game go on.
    /// </summary>
    public bool IsHeld => _held > 0;

    /// <summary>The time that has passed for movements of pieces since the last frame.</summary>
    public float Step => IsHeld ? 0 : Clock.Step;

    public int ParticleCount => IsEnabled ? _particles.Count : 0;

    /// <summary>Plays an effect of the book; an unknown one is logged.</summary>
    public EffectHandle Play(string name, in Cue cue)
    {
        if (Book?.TryGetEffect(name) is { } effect)
        {
            return Play(effect, cue);
        }

        Log.Error($"{this}: there is no effect '{name}'.");
        return default;
    }

    public EffectHandle Play(Effect effect, in Cue cue)
    {
        for (int i = 0; i < _running.Length && IsEnabled; i++)
        {
            if (_running[i].Effect != null)
            {
                continue;
            }

            _running[i].Begin(effect, cue);
            if (cue.Delay > 0 && cue.Look?.Piece is { } piece)
            {
                _maker.AddStandIn(piece, cue);
            }

            return new EffectHandle(i, _running[i].Generation);
        }

        return default;
    }

    /// <summary>Carries an effect along with something that moves. For scene objects <see cref="Cue.Carrier"/> does it.</summary>
    /// <param name="handle">The effect.</param>
    /// <param name="at">Where it is now.</param>
    /// <param name="cell">How large a cell is there, in the world. What stays with the effect grows and shrinks with it.</param>
    /// <param name="distance">How far away that is, see <see cref="Vertex.Distance"/>.</param>
    public void Move(EffectHandle handle, Vector2 at, float cell = EffectAttributes.Cell, float distance = 0)
    {
        if (TryFind(handle) is { } running)
        {
            (running.At, running.Zoom, running.Distance) = (at, cell / EffectAttributes.Cell, distance);
        }
    }

    /// <summary>Lets nothing more out; what is in flight ends by itself.</summary>
    public void Stop(EffectHandle handle) => TryFind(handle)?.Stop();

    /// <inheritdoc cref="Effects.Shake.Start"/>
    public void Shake(float strength, float time) => _shake.Start(strength, time);

    public void AfterUpdates()
    {
        float seconds = Clock.Step;
        if (seconds <= 0)
        {
            return;
        }

        _shake.Update(seconds);
        if (IsHeld)
        {
            _held -= seconds;
            return;
        }

        _sinceHold += seconds;
        _particles.Update(seconds);
        foreach (var running in _running)
        {
            if (running.Effect != null)
            {
                Advance(running, running.Effect, seconds);
            }
        }
    }

    internal void Draw(Batch batch, EffectLayers layer) => _particles.Draw(batch, layer);

    protected override void OnCreate()
    {
        _particles = new ParticlePool();
        _maker = new ParticleMaker(_particles, Dice.Fork());
        _running = new RunningEffect[MostEffects];
        for (int i = 0; i < _running.Length; i++)
        {
            _running[i] = new RunningEffect();
        }
    }

    protected override void OnDisable()
    {
        _held = 0;
        _particles.Clear();
        foreach (var running in _running)
        {
            running.Free();
        }
    }

    private RunningEffect? TryFind(EffectHandle handle) =>
        handle.Index < _running.Length && _running[handle.Index] is { Effect: not null } running && running.Generation == handle.Generation
            ? running
            : null;

    private void Advance(RunningEffect running, Effect effect, float seconds)
    {
        Follow(running);
        running.Age += seconds;
        while (!running.IsStopped && running.JoltsDone < effect.Jolts.Length && effect.Jolts[running.JoltsDone].Delay <= running.Age)
        {
            Start(effect.Jolts[running.JoltsDone++], running.Cue.Scale);
        }

        for (int i = 0; i < effect.Emitters.Length && !running.IsStopped; i++)
        {
            var emitter = effect.Emitters[i];
            float age = running.Age - emitter.Delay;
            if (age >= 0)
            {
                _maker.LetOut(running, emitter, ref running.Emitted[i], age, seconds);
            }
        }

        running.LastAt = running.At;
        if (running.Age > running.End)
        {
            running.Free();
        }
    }

    private static void Follow(RunningEffect running)
    {
        if (ReferenceEquals(running.Cue.Carrier, null))
        {
            return;
        }

        if (running.Cue.Carrier.Alive() is { IsActive: true } carrier)
        {
            var place = carrier.Transform.Position;
            running.At = new Vector2(place.X, place.Y);
        }
        else
        {
            running.Stop();
        }
    }

    private void Start(Jolt jolt, float scale)
    {
        if (jolt.Strength > 0)
        {
            _shake.Start(jolt.Strength * scale, jolt.Time);
        }
        else if (_sinceHold >= TimeBetweenHolds)
        {
            (_held, _sinceHold) = (jolt.Time, 0);
        }
    }
}
