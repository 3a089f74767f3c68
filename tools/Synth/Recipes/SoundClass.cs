namespace Synth.Recipes;

/// <summary>Sounds of one kind are equally loud; none is longer than the class allows.</summary>
public sealed record SoundClass(string Name, double Loudness, double Length);
