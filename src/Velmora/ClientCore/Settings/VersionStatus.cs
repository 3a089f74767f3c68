namespace Velmora.ClientCore.Settings;

/// <summary>The kind of build, which picks the servers.</summary>
public enum VersionStatus
{
    RELEASE,
    DEBUG,
    LOCAL,
}
