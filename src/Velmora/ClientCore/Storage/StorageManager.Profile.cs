using Google.Protobuf;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Scenes;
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

    private bool isUploadUrgent;

    // Grows when somebody else plays from now on: he must not get answers to what was asked for the one before.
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

    /// <summary>Whether a request is on its way.</summary>
    public bool IsSyncing { get; private set; }

    /// <summary>Whether the server lacks something that it could get now.</summary>
    public bool IsUploadDue => Inited && !IsSyncing && !InConflict && RemoteVersionAck < LocalVersion && Server.HasNetwork && Server.HasLogin;

    /// <summary>Whether the server has said that it holds the game as it is here.</summary>
    public bool IsConfirmed => !IsSyncing && !InConflict && RemoteVersionAck == LocalVersion;

    bool ILastWork.IsGoingOn => Inited && (SyncForce || IsSyncing || (isUploadUrgent && IsUploadDue));

    private static IGameServer Server => SdkContext.Current.Server;

    /// <summary>For what the player must find on his other machine, too: the next copy doesn't wait for its time. If one is on its way, it follows that.</summary>
    public void UploadSoon()
    {
        isUploadUrgent = true;
        TryUpload();
    }

    /// <summary>Part of every login: compares the versions with the server's, or gives it its first copy.</summary>
    /// <param name="callback">Hears whether that worked; after a conflict only when it is settled.</param>
    public void GetOrCreateProfile(Action<bool>? callback)
    {
        if (!Server.HasLogin)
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
                MeetCopy();
                callback?.Invoke(true);
                EventManager.Instance.Trigger<ProfileFetchedEvent>().Trigger();
            },
            (code, _, reply) => OnRefused(code, reply?.Profile, callback));
    }

    /// <summary>Gives the server its first copy.</summary>
    public void CreateProfile(Action<bool>? callback)
    {
        MeetCopy();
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
                Log.Warning($"create profile failed errno = {code} errmsg = {text}");
                callback?.Invoke(false);
            });
    }

    public void UploadProfile()
    {
        if (Server.LoginStatus != LoginStatus.LOGIN || IsSyncing)
        {
            return;
        }

        if (!hasMetCopy)
        {
            isUploadUrgent = false;
            GetOrCreateProfile(works => isUploadUrgent |= works);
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

    private void TryUpload()
    {
        if (IsUploadDue)
        {
            remoteTickTime = 0;
            UploadProfile();
        }
        else
        {
            isUploadUrgent &= IsSyncing;
        }
    }

    /// <summary>What is sent to the server. It is saved and noted first: if the answer gets lost, the next login knows the copy again.</summary>
    private Profile TakeCopy()
    {
        SaveToLocal();
        isUploadUrgent = false;
        RemoteVersionLocal = LocalVersion;
        return new Profile { Json = ToJson(), Version = LocalVersion };
    }

    /// <param name="callback">Hears false if the player has been forgotten meanwhile; then nobody else hears of the answer.</param>
    private void Ask<TReply>(IMessage request, Action<bool>? callback, Action<TReply> onReply, Action<ErrorCode, string, TReply?> onError)
        where TReply : class, IMessage<TReply>, new()
    {
        IsSyncing = true;
        int player = playerNumber;
        Server.SendAndRenew<TReply>(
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
            if (before != 0)
            {
                // Nor do late answers about those of the other, or what has been counted here for his.
                playerNumber++;
                (RemoteVersionAck, RemoteVersionLocal) = (0, 0);
                PreferenceStore.Delete(MachineKey);
                takenAlong = [];
            }

            // Last, so that a start after a sudden end forgets them, too.
            WriteVersion(RemotePlayerKey, player);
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
}
