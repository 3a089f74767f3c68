using System.Globalization;

namespace Ostrel.Effects;

/// <summary>
/// A value that changes over time, from 0 to 1. It is baked when it is read from the file, so that
/// looking it up while playing costs two array reads.
/// </summary>
/// <remarks>
/// Written as <c>1</c> (stays), <c>1>0</c> or <c>1>0:in</c> (glides), or as keys <c>time:value[:ease]</c>.
/// The ease tells how the curve comes to that key: smooth (the default: name the extremes and the curve
/// swings between them), linear, in (starts slowly), out (ends slowly) or jump.
/// </remarks>
public sealed class Curve
{
    public static readonly Curve Zero = new(_ => 0);

    public static readonly Curve One = new(_ => 1);

    private const int Steps = 96;

    private readonly float[] _samples = new float[Steps + 2];

    private Curve(Func<float, float> valueAt)
    {
        for (int i = 0; i <= Steps; i++)
        {
            _samples[i] = valueAt(i / (float)Steps);
        }

        _samples[Steps + 1] = _samples[Steps];
    }

    /// <param name="text">The curve as written in the file.</param>
    /// <param name="length">The time at which the curve ends, in the unit of its keys.</param>
    public static Curve Parse(string text, float length = 1)
    {
        int glide = text.IndexOf('>');
        if (glide >= 0)
        {
            string[] end = text[(glide + 1)..].Split(':');
            float from = Number(text[..glide]), to = Number(end[0]);
            string ease = end.Length > 1 ? end[1] : "linear";
            return new Curve(t => from + (to - from) * Ease(ease, t));
        }

        if (text.Contains(':'))
        {
            return FromKeys(text, length);
        }

        float value = Number(text);
        return new Curve(_ => value);
    }

    public float At(float time)
    {
        float position = Math.Clamp(time, 0, 1) * Steps;
        int index = (int)position;
        float from = _samples[index];
        return from + (_samples[index + 1] - from) * (position - index);
    }

    /// <summary>The same course in another unit.</summary>
    internal Curve Times(float factor) => new(time => At(time) * factor);

    private static Curve FromKeys(string text, float length)
    {
        var keys = text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(key => key.Split(':'))
            .Select(key => (Time: Number(key[0]) / length, Value: Number(key[1]), Ease: key.Length > 2 ? key[2] : "smooth"))
            .ToArray();

        return new Curve(time =>
        {
            int next = Array.FindIndex(keys, key => key.Time >= time);
            if (next <= 0)
            {
                return next == 0 ? keys[0].Value : keys[^1].Value;
            }

            var (from, to) = (keys[next - 1], keys[next]);
            float progress = (time - from.Time) / (to.Time - from.Time);
            return from.Value + (to.Value - from.Value) * Ease(to.Ease, progress);
        });
    }

    private static float Ease(string name, float t) => name switch
    {
        "smooth" => t * t * (3 - 2 * t),
        "linear" => t,
        "in" => t * t,
        "out" => 1 - (1 - t) * (1 - t),
        "jump" => t < 1 ? 0 : 1,
        _ => throw new FormatException($"'{name}' is no ease; there are smooth, linear, in, out and jump"),
    };

    private static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
}
