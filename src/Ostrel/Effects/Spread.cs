using System.Globalization;

namespace Ostrel.Effects;

/// <summary>A value drawn anew for each particle; written <c>3</c> or <c>2..5</c>.</summary>
internal readonly record struct Spread(float Low, float High)
{
    public static Spread operator *(Spread spread, float factor) => new(spread.Low * factor, spread.High * factor);

    public static Spread Parse(string text)
    {
        int dots = text.IndexOf("..", StringComparison.Ordinal);
        return dots < 0
            ? new Spread(Number(text), Number(text))
            : new Spread(Number(text[..dots]), Number(text[(dots + 2)..]));
    }

    public float Draw(Random random)
    {
        float share = random.NextSingle();

        // Between two endless values there is nothing to calculate.
        return High > Low ? Low + (High - Low) * share : Low;
    }

    private static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
}
