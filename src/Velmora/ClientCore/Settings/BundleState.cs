namespace Velmora.ClientCore.Settings;

public sealed class BundleState
{
    /// <summary>The bundle's relative path without ".ab", in any letter case.</summary>
    public string Path = "";

    /// <summary>Whether it comes with the game.</summary>
    public bool InInitialPacket;
}
