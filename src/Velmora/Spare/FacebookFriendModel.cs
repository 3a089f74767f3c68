namespace Velmora.Spare;

/// <summary>A friend as Facebook tells of him.</summary>
public sealed record FacebookFriendModel(string? Id, string? Name, FacebookDataModel? Picture);
