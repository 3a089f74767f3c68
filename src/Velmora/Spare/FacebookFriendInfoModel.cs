namespace Velmora.Spare;

/// <param name="Is_sihouette">Whether the picture is the one of those who have none.</param>
public sealed record FacebookFriendInfoModel(string Id, string Name, string AvatarUrl, int AvatarHeight, int AvatarWidth, bool Is_sihouette);
