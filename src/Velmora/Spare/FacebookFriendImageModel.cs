namespace Velmora.Spare;

/// <param name="Is_sihouette">Whether it is the picture of those who have none.</param>
public sealed record FacebookFriendImageModel(int Height, int Width, bool Is_sihouette, string? Url);
