namespace Velmora.Plugins.TestAds;

/// <summary>What is told of an ad on the screen, in this order. It ends with <paramref name="Closed"/>, or with <paramref name="Failed"/> alone.</summary>
/// <param name="Shown">It covers the game now.</param>
/// <param name="Rewarded">The player has seen enough of a video. One that is closed early skips this.</param>
/// <param name="Closed">The game is back.</param>
/// <param name="Failed">It couldn't be shown, for this reason.</param>
public sealed record TestAdSteps(Action? Shown = null, Action? Rewarded = null, Action? Closed = null, Action<string>? Failed = null);
