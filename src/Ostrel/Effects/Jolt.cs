namespace Ostrel.Effects;

/// <summary>
/// What an effect does to the whole picture: shake it by up to <paramref name="Strength"/>, or hold
/// all effects and movements still for a moment (no strength), so that a blow is felt.
/// </summary>
internal sealed record Jolt(float Delay, float Strength, float Time);
