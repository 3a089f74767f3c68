namespace Velmora.Server.Data;

/// <summary>The file "letters.json".</summary>
/// <param name="ToEverybody">Each player gets each of them once, by its name.</param>
/// <param name="ToOne">Written when something happens to a player.</param>
internal sealed record Letters(Dictionary<string, Letter> ToEverybody, Dictionary<string, Letter> ToOne)
{
    /// <summary>For whoever has invited a player who has now come far enough.</summary>
    public const string FriendHasCome = "friend-has-come";

    /// <summary>For whoever connects his game to Facebook for the first time.</summary>
    public const string Connected = "connected";
}
