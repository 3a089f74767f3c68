namespace Ostrel.Effects;

/// <summary>A playing effect. It may have ended; moving or stopping it then does nothing.</summary>
public readonly record struct EffectHandle(int Index, int Generation);
