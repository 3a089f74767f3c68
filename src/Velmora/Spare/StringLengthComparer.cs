namespace Velmora.Spare;

/// <summary>Longest first; missing texts last.</summary>
public sealed class StringLengthComparer : IComparer<string?>
{
    public int Compare(string? x, string? y) => (y?.Length ?? -1).CompareTo(x?.Length ?? -1);
}
