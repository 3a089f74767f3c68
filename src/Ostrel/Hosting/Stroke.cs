namespace Ostrel.Hosting;

/// <summary>Something that the player did at his keyboard.</summary>
/// <param name="Key">The key that went down, or repeats; null for what was written.</param>
/// <param name="Text">What was written.</param>
/// <param name="WithControl">Whether Control was down, so that a letter is a command.</param>
/// <param name="WithShift">Whether Shift was down.</param>
public readonly record struct Stroke(Key? Key, string Text = "", bool WithControl = false, bool WithShift = false);
