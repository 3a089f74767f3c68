using Ostrel.Hosting;

namespace Velmora.ClientCore.Chance;

/// <summary>
/// A seeded generator. Without a key it walks its sequence; with one it always gives the number that
/// belongs to the key, and the sequence stays where it is.
/// </summary>
public sealed class URandom(int seed)
{
    private const int m = 325648;
    private const int c = 270312;
    private const int a = 123856;

    private static readonly PerGame<URandom> Main = new(() => new URandom());

    private readonly int seed = seed;
    private int last = seed;

    public URandom()
        : this(Dice.Range(int.MinValue, int.MaxValue))
    {
    }

    public static URandom main => Main.Value;

    public static int GetCode(string key)
    {
        int hash = 17;
        foreach (char letter in key)
        {
            hash = unchecked((hash * 31) + letter);
        }

        return (int)(MathF.Pow(hash % 9651348, 3) % 7645289f);
    }

    public URandom NewRandom(string key) => new(Seed(key));

    public int Seed(string? key = null) => Next(Step(key)) % m;

    /// <summary>From 0 to below 1.</summary>
    public float Value(string? key = null) => MathF.Abs((float)Next(Step(key)) % m) / m;

    public bool Chance(float probability, string? key = null) => Value(key) < probability;

    public float Range(float min, float max, string? key = null) =>
        Math.Min(min, max) + (MathF.Abs(max - min) * Value(key));

    /// <summary>Both bounds are possible.</summary>
    public int Range(int min, int max, string? key = null)
    {
        int low = Math.Min(min, max);
        return (int)MathF.Floor(low + ((Math.Max(min, max) + 1f - low) * Value(key)));
    }

    public float Range(FloatRange range, string? key = null) => Range(range.min, range.max, key);

    public int Range(IntRange range, string? key = null) => Range(range.min, range.max, key);

    public T? ValueRange<T>(string? key, params T[] values) => values.Length == 0 ? default : values[Range(0, values.Length - 1, key)];

    /// <summary>One of the outcomes, each as likely as its share of all weights.</summary>
    public T? ValueByProbability<T>(IReadOnlyList<Event<T>>? events, string? key = null)
    {
        float rest = Value(key) * (events?.Sum(each => each.probability) ?? 0);
        foreach (var each in events ?? [])
        {
            rest -= each.probability;
            if (rest <= 0)
            {
                return each.info;
            }
        }

        return default;
    }

    private static int Next(int code) => unchecked((a * code) + c);

    private int Step(string? key) => string.IsNullOrEmpty(key) ? last = Next(last) % m : unchecked(seed + GetCode(key));

    public readonly record struct Event<T>(T info, float probability);
}
