namespace Velmora.Spare;

/// <summary>What Facebook wraps around a friend's picture.</summary>
public sealed record FacebookDataModel(FacebookFriendImageModel? Data);
