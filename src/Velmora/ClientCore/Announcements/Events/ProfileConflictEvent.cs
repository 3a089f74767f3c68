using VornixSDK.Network.API.Protocol;

namespace Velmora.ClientCore.Announcements.Events;

/// <summary>The saved game on the server and the one here have both changed; the player has to choose.</summary>
public sealed class ProfileConflictEvent : Subject<ProfileConflictEvent>
{
    public Profile? ServerProfile { get; set; }

    public ProfileConflictEvent Data(Profile? serverProfile)
    {
        ServerProfile = serverProfile;
        return this;
    }
}
