namespace Velmora.Spare;

public static class StringExtension
{
    /// <summary>Tables write "none" for a text that isn't there.</summary>
    public static bool IsEmptyString(this string? text) => text is null or "" or "none";
}
