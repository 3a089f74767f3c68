namespace Velmora.Protocol;

/// <summary>What game and server share where nobody has set a secret of his own: enough to try things out.</summary>
public static class DevelopmentSecret
{
    public const string Value = "wicker";
}
