namespace Velmora.Plugins.Attribution;

/// <summary>What the game needs of Adjust's own software. It answers on the game's thread.</summary>
public interface IAdjustClient
{
    /// <summary>Its number for this installation; empty until it has given one.</summary>
    string Adid { get; }

    /// <param name="log">Gets a line for whatever it does: for each event and session whether it has arrived, and for each link that it opens.</param>
    /// <param name="attributed">Called when it has found out how the player has come to the game, and when it learns better.</param>
    void Start(string appToken, Action<string> log, Action<AdjustAttribution> attributed);

    void TrackEvent(AdjustEvent happened);
}
