namespace Velmora.Server;

/// <param name="Player">The player's number.</param>
/// <param name="IsReply">Whether it was written to the player, not by him.</param>
/// <param name="Text">What was written.</param>
/// <param name="WrittenAt">By the clock of the world (UTC).</param>
public sealed record ChatLine(long Player, bool IsReply, string Text, DateTime WrittenAt);
