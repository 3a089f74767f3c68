namespace Velmora.Plugins.Facebook;

/// <param name="Error">Empty when there is none.</param>
/// <param name="Reply">What was asked for, by name.</param>
public sealed record FacebookAnswer(string Error = "", IReadOnlyDictionary<string, object?>? Reply = null)
{
    /// <summary>The player has closed Facebook's window.</summary>
    public bool IsCancelled { get; init; }
}
