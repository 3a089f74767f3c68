using System.Text.Json;
using Google.Protobuf;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using VornixSDK.Network.API.Protocol;

namespace Velmora.ClientCore.Storage;

/// <content>The server's copy of the saved game. Three versions tell how the two stand: the game's own, and those below.</content>
public sealed partial class StorageManager
{
    /// <summary>Where the purchases stand that were paid for and are still to be delivered. They outlive a logout.</summary>
    public const string UnfulfilledPaymentsKey = "unfulfilled_payments";

    // Whose copy the versions tell of.
    private const string RemotePlayerKey = "RemoteVersionPlayer";

    private Action<bool>? conflictResolvedCallback;

    // Grows when the player is forgotten: the next one must not get answers to what was asked for him.
    private int playerNumber;

    /// <summary>What the server has last confirmed to hold.</summary>
    public ulong RemoteVersionAck
    {
        get;
        private set
        {
            field = value;
            DebugUtil.Log("[storage] changed remote_verion_ack to {0}", value);
            WriteVersion(RemoteVersionAckKey, value);
        }
    }

    /// <summary>What was sent to the server; above <see cref="RemoteVersionAck"/> while it isn't known whether that has arrived.</summary>
    public ulong RemoteVersionLocal
    {
        get;
        private set
        {
            field = value;
            DebugUtil.Log("[storage] changed remote_verion_local to {0}", value);
            WriteVersion(RemoteVersionLocalKey, value);
        }
    }

    /// <summary>Whether the player still has to choose between the two games. Until then nothing is uploaded.</summary>
    public bool InConflict { get; private set; }

    /// <summary>Whether a request is on its way.</summary>
    public bool IsSyncing { get; private set; }

    /// <summary>Whether the server lacks something that it could get now.</summary>
    public bool IsUploadDue => !IsSyncing && !InConflict && RemoteVersionAck < LocalVersion && Server.HasNetwork && Server.HasLogin;

    private static IGameServer Server => SdkContext.Current.Server;

    /// <summary>Part of every login: compares the versions with the server's, or gives it its first copy.</summary>
    /// <param name="callback">Hears whether that worked; after a conflict only when it is settled.</param>
    public void GetOrCreateProfile(Action<bool>? callback)
    {
        if (Server.LoginStatus != LoginStatus.LOGIN)
        {
            callback?.Invoke(false);
            return;
        }

        ForgetVersionsOfOthers();
        Ask<SGetProfile>(
            new CGetProfile { OldVersion = RemoteVersionAck },
            callback,
            _ =>
            {
                RemoteVersionLocal = RemoteVersionAck;
                callback?.Invoke(true);
                EventManager.Instance.Trigger<ProfileFetchedEvent>().Trigger();
            },
            (code, _, reply) => OnRefused(code, reply?.Profile, callback));
    }

    /// <summary>Gives the server its first copy.</summary>
    public void CreateProfile(Action<bool>? callback)
    {
        var profile = TakeCopy();
        Ask<SCreateProfile>(
            new CCreateProfile { Profile = profile },
            callback,
            _ =>
            {
                DebugUtil.Log("create profile success");
                RemoteVersionAck = profile.Version;
                callback?.Invoke(true);
                EventManager.Instance.Trigger<ProfileCreatedEvent>().Trigger();
            },
            (code, text, _) =>
            {
                DebugUtil.LogError("create profile failed errno = {0} errmsg = {1}", code, text);
                callback?.Invoke(false);
            });
    }

    public void UploadProfile()
    {
        if (Server.LoginStatus != LoginStatus.LOGIN || IsSyncing)
        {
            return;
        }

        if (RemoteVersionLocal > RemoteVersionAck)
        {
            // Did the last upload arrive? If another one went out first, its copy could later be taken for a stranger's.
            GetOrCreateProfile(null);
            return;
        }

        Ask<SUpdateProfile>(
            new CUpdateProfile { Profile = TakeCopy(), OldVersion = RemoteVersionAck },
            callback: null,
            reply =>
            {
                if (reply.Profile != null)
                {
                    DebugUtil.Log("upload profile successs, version  = " + reply.Profile.Version);
                    RemoteVersionAck = reply.Profile.Version;
                }
            },
            (code, text, reply) =>
            {
                DebugUtil.Log($"upload profile error {code}   {text}");
                OnRefused(code, reply?.Profile, callback: null);
            });
    }

    /// <summary>Finds out what it means that the server holds another version than the confirmed one.</summary>
    public void OnServerProfileConfict(Profile serverProfile, Action<bool>? callback)
    {
        DebugUtil.LogWarning(
            "profile conflict: remote_version={0} remote_version_ack={1} remote_version_local={2}, local_version={3} force={4}",
            serverProfile.Version, RemoteVersionAck, RemoteVersionLocal, LocalVersion, serverProfile.Force);
        if (callback != null)
        {
            AnswerWaiting(false);
            conflictResolvedCallback = callback;
        }

        if (serverProfile.Force)
        {
            ResolveProfileConfict(serverProfile, useServer: true);
        }
        else if (serverProfile.Version == RemoteVersionAck)
        {
            // The last upload has not arrived.
            RemoteVersionLocal = RemoteVersionAck;
            AnswerWaiting(true);
        }
        else if (serverProfile.Version == RemoteVersionLocal)
        {
            // It has; only the answer was lost.
            RemoteVersionAck = RemoteVersionLocal;
            AnswerWaiting(true);
        }
        else
        {
            InConflict = true;
            EventManager.Instance.Trigger<ProfileConflictEvent>().Data(serverProfile).Trigger();
        }
    }

    /// <summary>Ends a conflict. A server copy that can't be read is never taken: then the game here stays, and the conflict too.</summary>
    /// <returns>Whether it is over.</returns>
    public bool ResolveProfileConfict(Profile serverProfile, bool useServer)
    {
        ulong version = serverProfile.Version;
        if (useServer)
        {
            var common = GetStorage<StorageCommon>();
            var (device, id, name, email) = (common.DeviceId, common.FacebookId, common.FacebookName, common.FacebookEmail);
            try
            {
                ReadGame(serverProfile.Json, isReplacing: true);
            }
            catch (JsonException error)
            {
                Log.Error($"The server's copy is no saved game: {error.Message}");
                InConflict = true;
                AnswerWaiting(false);
                return false;
            }

            // Who plays here is known from this device and his login, whoever has uploaded the copy.
            (common.DeviceId, common.FacebookId, common.FacebookName, common.FacebookEmail) = (device, id, name, email);
            LocalVersion = version;
        }
        else
        {
            LocalVersion = Math.Max(LocalVersion, version + 1);
        }

        // Only when the chosen game is on the disk may it pass for the one that the server knows.
        SaveToLocal();
        PreferenceStore.Save();
        (RemoteVersionAck, RemoteVersionLocal) = (version, version);
        InConflict = false;
        if (useServer)
        {
            EventManager.Instance.Trigger<ProfileReplacedEvent>().Data(clear: GetStorage<StorageCommon>().PlayerId == 0).Trigger();
        }

        EventManager.Instance.Trigger<ProfileResolvedEvent>().Data(useServer).Trigger();
        AnswerWaiting(true);
        return true;
    }

    /// <summary>Forgets the player: the saved game and all preferences, but not what was paid for and is still to be delivered.</summary>
    public void ClearAll()
    {
        playerNumber++;
        IsSyncing = false;
        PreferenceStore.DeleteAll(except: UnfulfilledPaymentsKey);
        Clear();
        ResolveProfileConfict(new Profile { Json = ToJson(), Force = true }, useServer: true);
    }

    /// <summary>What is sent to the server. It is saved and noted first: if the answer gets lost, the next login knows the copy again.</summary>
    private Profile TakeCopy()
    {
        SaveToLocal();
        RemoteVersionLocal = LocalVersion;
        return new Profile { Json = ToJson(), Version = LocalVersion };
    }

    /// <param name="callback">Hears false if the player has been forgotten meanwhile; then nobody else hears of the answer.</param>
    private void Ask<TReply>(IMessage request, Action<bool>? callback, Action<TReply> onReply, Action<ErrorCode, string, TReply?> onError)
        where TReply : class, IMessage<TReply>, new()
    {
        IsSyncing = true;
        int player = playerNumber;
        Server.Send<TReply>(
            request,
            reply => AnswerTo(player, callback, () => onReply(reply)),
            (code, text, reply) => AnswerTo(player, callback, () => onError(code, text, reply)));
    }

    private void AnswerTo(int player, Action<bool>? callback, Action answer)
    {
        if (player == playerNumber)
        {
            IsSyncing = false;
            answer();
        }
        else
        {
            callback?.Invoke(false);
        }
    }

    /// <summary>If somebody else has logged in with this game, its versions say nothing about his copy, not even if they are equal.</summary>
    private void ForgetVersionsOfOthers()
    {
        ulong player = GetStorage<StorageCommon>().PlayerId;
        ulong before = ReadVersion(RemotePlayerKey);
        if (player != before)
        {
            WriteVersion(RemotePlayerKey, player);
            if (before != 0)
            {
                (RemoteVersionAck, RemoteVersionLocal) = (0, 0);
            }
        }
    }

    private void OnRefused(ErrorCode code, Profile? serverProfile, Action<bool>? callback)
    {
        if (code == ErrorCode.ProfileNotExistsError)
        {
            CreateProfile(callback);
        }
        else if (code == ErrorCode.ProfileVersionConflictionError && serverProfile != null)
        {
            OnServerProfileConfict(serverProfile, callback);
        }
        else
        {
            callback?.Invoke(false);
        }
    }

    private void AnswerWaiting(bool isSettled)
    {
        var waiting = conflictResolvedCallback;
        conflictResolvedCallback = null;
        waiting?.Invoke(isSettled);
    }
}
