namespace Velmora.AppShell.Texts;

/// <summary>The languages of the older texts, by the numbers that players have stored.</summary>
public enum Language
{
    NONE = 1,
    ZH = 2,
    EN = 3,
    PT = 4,
    TR = 5,
}
