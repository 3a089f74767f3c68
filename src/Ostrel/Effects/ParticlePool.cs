/*
 * Stores live particles at the front of a fixed array, in the range below Count. Add appends to
 * it, Update ages, moves and compacts it, and Draw reads it without changing it. Because the order
 * never changes, Draw can only join particles of a layer into one batch while no other page comes
 * between them.
 */
using Ostrel.Drawing;

namespace Ostrel.Effects;

/// <summary>
/// All particles in one array, oldest first, so that they keep covering one another in the same order.
/// </summary>
internal sealed class ParticlePool
{
    public const int Capacity = 3000;

    /// <summary>What stays with an effect that has been stopped ends so many times faster.</summary>
    private const float Haste = 8;

    private readonly Particle[] _particles = new Particle[Capacity];
    /// <summary>
    /// 2000 particles, or 666 at low quality (6000 / 9, rounded down).
    /// </summary>
    private readonly int _crowd = Capacity * 2 / (Painter.Quality == Quality.Low ? 9 : 3);

    public int Count { get; private set; }

    /// <summary>From here on, emitters leave out every second particle.</summary>
    public bool IsCrowded => Count > _crowd;

    public void Add(in Particle particle)
    {
        // When the array is full, the new particle is dropped without a sign; the older ones stay.
        if (Count < Capacity)
        {
            _particles[Count++] = particle;
        }
    }

    public void Clear()
    {
        Array.Clear(_particles);
        Count = 0;
    }

    public void Update(float seconds)
    {
        int kept = 0;
        for (int i = 0; i < Count; i++)
        {
            ref var particle = ref _particles[i];
            bool isLeft = particle.Leader is { IsStopped: true };
            particle.Age += isLeft ? seconds * Haste : seconds;
            // A particle of an endless emitter goes at once when its leader stops, whatever its
            // age.
            if (particle.Age >= particle.Life || (isLeft && particle.Emitter.IsEndless))
            {
                continue;
            }

            var emitter = particle.Emitter;
            particle.Velocity.Y -= emitter.Gravity * particle.Scale * seconds;
            // Dividing keeps the direction however long the frame: with a drag of 2 and 0.1
            // seconds, the speed is divided by 1.2.
            particle.Velocity /= 1 + emitter.Drag * seconds;
            particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
            // Survivors close the gaps in their old order; kept never exceeds i, so no unread
            // particle is overwritten.
            if (kept < i)
            {
                _particles[kept] = particle;
            }

            kept++;
        }

        Count = kept;
    }

    /// <summary>Neighbours whose pictures lie on one page are written in one go.</summary>
    public void Draw(Batch batch, EffectLayers layer)
    {
        for (int start = 0, end; start < Count; start = end)
        {
            Page? page = null;
            int quads = 0;
            for (end = start; end < Count; end++)
            {
                ref var particle = ref _particles[end];
                if (particle.Emitter.Layer != layer)
                {
                    continue;
                }

                // Only a second page ends a run, so end is past start by then and the outer loop
                // advances. Pages A, A, B give runs of 2 and 1.
                if (page != null && !ReferenceEquals(page, particle.Picture.Page))
                {
                    break;
                }

                page = particle.Picture.Page;
                quads++;
            }

            if (page != null)
            {
                Write(batch.Take(page, quads), _particles.AsSpan(start, end - start), layer);
            }
        }
    }

    /// <summary>
    /// Must skip the same particles as the count in Draw, since the room holds four vertices for
    /// each one counted.
    /// </summary>
    private static void Write(Span<Vertex> room, ReadOnlySpan<Particle> particles, EffectLayers layer)
    {
        foreach (ref readonly var particle in particles)
        {
            if (particle.Emitter.Layer == layer)
            {
                particle.Write(room);
                room = room[4..];
            }
        }
    }
}
