namespace Velmora.ClientCore.Announcements.Events;

/// <summary>The game starts for the first time after an update.</summary>
public sealed class NativeVersionChanged : Subject<NativeVersionChanged>
{
    public string OldVersion { get; set; } = "";

    public string NewVersion { get; set; } = "";

    public NativeVersionChanged Data(string oldVersion, string newVersion)
    {
        (OldVersion, NewVersion) = (oldVersion, newVersion);
        return this;
    }
}
