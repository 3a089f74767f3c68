namespace Ostrel.Effects;

/// <summary>An effect as written in the file; an <see cref="EffectField"/> plays it.</summary>
public sealed class Effect
{
    /// <summary>More would not fit into a <see cref="RunningEffect"/>.</summary>
    internal const int MostEmitters = 32;

    internal Effect(string name, Emitter[] emitters, Jolt[] jolts)
    {
        Name = name;
        Emitters = emitters;
        Jolts = jolts;
        End = emitters.Select(emitter => emitter.End).Concat(jolts.Select(jolt => jolt.Delay)).DefaultIfEmpty().Max();
        Afterlife = emitters.Where(emitter => emitter is { Follows: true, IsEndless: false }).Select(emitter => emitter.Life.High).DefaultIfEmpty().Max();
    }

    public string Name { get; }

    internal Emitter[] Emitters { get; }

    /// <summary>In the order of their time.</summary>
    internal Jolt[] Jolts { get; }

    /// <summary>The time after which it starts nothing more; endless for one that must be stopped.</summary>
    internal float End { get; }

    /// <summary>How long it must still be there after it was stopped, for the particles that stay with it.</summary>
    internal float Afterlife { get; }
}
