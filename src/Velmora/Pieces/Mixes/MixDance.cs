using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Effects;
using Velmora.Board.Play;

namespace Velmora.Pieces.Mixes;

/// <summary>What special pieces do above the board from the moment in which they meet until their blow falls.</summary>
internal sealed class MixDance : StageletBehaviour
{
    /// <summary>Cells between the middle and whatever goes round it.</summary>
    private const float Radius = 1.5f;

    private readonly List<Carried> dancers = [];

    private Vector3 Middle => Transform.Position;

    private static float Cell => Project.main.slot_offset;

    /// <summary>A bomb that swells until it can't any more.</summary>
    public static void Swell(Slot place, Sprite bomb, float seconds) => Start(place, dance => dance.Swell(bomb, 1, seconds));

    /// <summary>Two rockets lie across each other and grow, until four take their place.</summary>
    public static void Cross(Slot place, List<Sprite> rockets, float seconds) => Start(place, dance => dance.Cross(rockets, seconds));

    /// <summary>Rockets go round a bomb, ever faster; when it has gone off, six more overtake its fire.</summary>
    public static void Circle(Slot place, Sprite bomb, List<Sprite> rockets, float seconds) => Start(place, dance => dance.Circle(bomb, rockets, seconds));

    /// <summary>Two colour bombs whirl round each other and draw the light out of all tiles.</summary>
    public static void Whirl(Slot place, Sprite ball, float seconds) => Start(place, dance => dance.Whirl(ball, seconds));

    private static void Start(Slot place, Func<MixDance, IEnumerator<Wait>> steps)
    {
        var dance = new Scenode("Dance", EffectManager.main.Node).Add<MixDance>();
        dance.Transform.Position = place.Transform.Position;
        dance.StartRoutine(dance.Run(steps(dance)));
    }

    private IEnumerator<Wait> Run(IEnumerator<Wait> steps)
    {
        yield return Wait.For(steps);
        Node.Destroy();
    }

    private IEnumerator<Wait> Swell(Sprite bomb, float strength, float seconds)
    {
        Add(bomb).Mover.Play("swell", strength);
        yield return Wait.Seconds(seconds);
        Dismiss();
    }

    private IEnumerator<Wait> Cross(List<Sprite> rockets, float seconds)
    {
        const float firstSize = .8f, lastSize = 1.6f;
        foreach (var rocket in rockets)
        {
            var dancer = Add(rocket).Transform;
            dancer.LocalScale = new Vector3(firstSize);
            dancer.ScaleTo(lastSize, seconds, Eases.In);
        }

        yield return Wait.Seconds(seconds);
        Dismiss();
    }

    private IEnumerator<Wait> Circle(Sprite bomb, List<Sprite> rockets, float seconds)
    {
        const float bombStrength = .8f, turns = 14, timeToOvertake = .2f;
        Add(bomb).Mover.Play("swell", bombStrength);
        for (int i = 0; i < 4; i++)
        {
            Add(rockets[i % 2]);
        }

        yield return Wait.For(Each(seconds, (dancer, i, t) =>
        {
            if (i == 0)
            {
                return;
            }

            // The first one is the bomb. A rocket points to where it flies; the second kind stands upright in its picture.
            float angle = -((i - 1) * MathF.PI / 2 + t * t * turns);
            float radius = Radius * MathF.Min(t * 5, 1) * (1 - .5f * t * t * t);
            Place(dancer, angle, radius, 1);
            dancer.Transform.LocalAngle = angle / MathF.PI * 180 - (i % 2 == 1 ? 90 : 180);
        }));
        Dismiss();
        yield return Wait.Seconds(timeToOvertake);
        for (int line = -1; line <= 1; line++)
        {
            Show("rocket-horizontal", new Vector2(0, line));
            Show("rocket-vertical", new Vector2(line, 0));
        }
    }

    private IEnumerator<Wait> Whirl(Sprite ball, float seconds)
    {
        const float turns = 32, timeOfFall = .88f, flatness = .8f;
        DrawLight();
        Add(ball);
        Add(ball);
        yield return Wait.For(Each(seconds, static (dancer, i, t) =>
        {
            Place(dancer, -(i * MathF.PI + t * t * t * turns), Radius * MathF.Sin(MathF.Min(t / timeOfFall, 1) * MathF.PI), flatness);
            dancer.Transform.LocalScale = new Vector3(t < timeOfFall ? 1 + t * .8f : MathF.Max(1.7f * (1 - t) / (1 - timeOfFall), .1f));
            dancer.Transform.LocalAngle = t * t * 1400;
        }));
        Dismiss();
    }

    /// <summary>The nearest tiles lose it first.</summary>
    private void DrawLight()
    {
        const float firstDelay = .25f, delayACell = .09f;
        foreach (var cell in Slot.allActive.Values)
        {
            if (cell.chip is { } chip)
            {
                var way = Middle - cell.Transform.Position;
                float delay = firstDelay + way.Length() / Cell * delayACell;
                chip.animator?.Play("Drawn", 1, delay);
                EffectManager.Show("all-stream", new Cue(cell.Transform.Position, EffectManager.GetLook(chip)?.WithoutPiece)
                {
                    Delay = delay,
                    Angle = MathF.Atan2(way.Y, way.X) / MathF.PI * 180,
                });
            }
        }
    }

    /// <summary>Calls the step for each dancer in every frame, with the share of the time that has passed.</summary>
    private IEnumerator<Wait> Each(float seconds, Action<Carried, int, float> step)
    {
        double start = Ostrel.Timing.Clock.Now;
        for (float share = 0; share < 1; share = (float)(Ostrel.Timing.Clock.Now - start) / seconds)
        {
            for (int i = 0; i < dancers.Count; i++)
            {
                step(dancers[i], i, share);
            }

            yield return Wait.Frame;
        }
    }

    private static void Place(Carried dancer, float angle, float radius, float flatness)
    {
        var (sin, cos) = MathF.SinCos(angle);
        dancer.Transform.LocalPosition = new Vector3(cos, sin * flatness, 0) * radius * Cell;
    }

    private Carried Add(Sprite picture)
    {
        var dancer = Carried.Create(picture, Middle);
        dancer.Node.SetParent(Node);
        dancers.Add(dancer);
        return dancer;
    }

    private void Dismiss()
    {
        foreach (var dancer in dancers)
        {
            dancer.Node.Destroy();
        }

        dancers.Clear();
    }

    private void Show(string effect, Vector2 cell) => EffectManager.Show(effect, new Cue(new Vector2(Middle.X, Middle.Y) + cell * Cell));
}
