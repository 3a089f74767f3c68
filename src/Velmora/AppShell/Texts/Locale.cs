namespace Velmora.AppShell.Texts;

/// <summary>The names of the languages' text tables.</summary>
public static class Locale
{
    public const string ENGLISH = "localeen";
}
