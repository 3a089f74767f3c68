namespace Velmora.Spare;

/// <summary>Facebook's answer to who asks for friends. Whatever it leaves out is null.</summary>
public sealed record FacebookRawDataModel(List<FacebookFriendModel>? Data);
