namespace Ostrel.Hosting;

/// <summary>The random source of the running game.</summary>
public static class Dice
{
    /// <summary>From 0 to 1, both possible.</summary>
    public static float Value => RunningGame.Current.Random.Next(int.MaxValue) / (float)(int.MaxValue - 1);

    /// <summary>A whole number from <paramref name="min"/> to below <paramref name="max"/>; min itself when there is none.</summary>
    public static int Range(int min, int max) => max <= min ? min : (int)RunningGame.Current.Random.NextInt64(min, max);

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>Begins the stream anew; the same seed gives the same throws.</summary>
    public static void Restart(int seed) => RunningGame.Current.Random = new Random(seed);

    /// <summary>For code that wants a stream of its own; it follows the game's seed.</summary>
    public static Random Fork() => new(RunningGame.Current.Random.Next());
}
