/*
 * Makes a MemoryServer answer the get, create and update of one profile; get and update must name
 * the version that the copy has, or they are refused.
 */
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Server;

/// <summary>The copy of a player's saved game that the server keeps.</summary>
public sealed class ServerProfile
{
    public ServerProfile(MemoryServer server)
    {
        server.Answer<CGetProfile, SGetProfile>(
            request => (Check(request.OldVersion), new SGetProfile { Profile = Copy }));
        server.Answer<CCreateProfile, SCreateProfile>(request =>
        {
            var code = Copy == null ? ErrorCode.Success : ErrorCode.ProfileExistsError;
            // The code has to be settled before this, as it depends on Copy still being null. A
            // second create keeps the first copy.
            Copy ??= request.Profile;
            return (code, new SCreateProfile());
        });
        server.Answer<CUpdateProfile, SUpdateProfile>(request =>
        {
            var code = Check(request.OldVersion);
            if (code == ErrorCode.Success)
            {
                // The new copy brings its own version: after an update from 3 to 4, the same
                // request again names 3 and is a conflict.
                Copy = request.Profile;
            }

            return (code, new SUpdateProfile { Profile = Copy });
        });
    }

    public Profile? Copy { get; set; }

    private ErrorCode Check(ulong version) =>
        Copy == null ? ErrorCode.ProfileNotExistsError
        : Copy.Version == version ? ErrorCode.Success
        : ErrorCode.ProfileVersionConflictionError;
}
