using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using VornixSDK.Network.API.Protocol;

namespace Velmora.ClientCore.Storage;

/// <content>Which game goes on when the server holds another one than this machine has sent it last.</content>
public sealed partial class StorageManager
{
    private Action<bool>? conflictResolvedCallback;

    /// <summary>Whether the player still has to choose between the two games. Until then nothing is uploaded.</summary>
    public bool InConflict { get; private set; }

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
        else if (HoldsAllOf(serverProfile))
        {
            // An upload has arrived whose answer was lost, or nobody has done anything elsewhere: the next copy takes the place of this one.
            MeetCopy();
            KeepGivenUp(serverProfile);
            LocalVersion = Math.Max(LocalVersion, serverProfile.Version + (HasMoreThan(serverProfile, but: []) ? 1ul : 0));
            (RemoteVersionAck, RemoteVersionLocal) = (serverProfile.Version, serverProfile.Version);
            isUploadUrgent = true;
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
        string other = useServer ? ToJson() : serverProfile.Json;
        KeyValuePair<string, int>[] chosen = [];
        try
        {
            SaveTogether(() =>
            {
                if (useServer)
                {
                    WithoutPlayer(() => Adopt(serverProfile));
                }
                else
                {
                    ulong own = LocalVersion;
                    GiveUp(serverProfile);
                    LocalVersion = Math.Max(own, version + 1);
                }

                MeetCopy();
                chosen = [.. GetStorage<StorageCommon>().Played];
                TakeAlong(other);
            });
        }
        catch (JsonException error)
        {
            Log.Error($"The server's copy is no saved game: {error.Message}");
            InConflict = true;
            AnswerWaiting(false);
            return false;
        }

        takenAlong = useServer ? [.. GetStorage<StorageCommon>().Played.Except(chosen)] : [];

        // Only now that the chosen game is on the disk may it pass for the one that the server knows.
        (RemoteVersionAck, RemoteVersionLocal) = (version, version);
        InConflict = false;
        isUploadUrgent = true;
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

    private void Adopt(Profile serverProfile)
    {
        var before = new StorageCommon();
        SavedText.Read(ToJson(), [before]);
        FromJson(serverProfile.Json, isReplacing: true);
        CheckOldStorageTessalyCommon.CheckStorage();
        var common = GetStorage<StorageCommon>();
        if (common.PlayerId != before.PlayerId)
        {
            PartFromAccount(before.PlayerId);
        }

        // Who plays here is known from this device and his login, whoever has uploaded the copy.
        common.TakeMachineFrom(before);
        (common.PlayerId, common.FacebookId, common.FacebookName, common.FacebookEmail) =
            (before.PlayerId, before.FacebookId, before.FacebookName, before.FacebookEmail);

        // The game that he gives up may wait for him elsewhere, so the server has to know.
        var givenUp = before.Played.Concat(before.GivenUp)
            .Where(part => !part.Key.EndsWith(NotMet) && part.Value > common.Played.GetValueOrDefault(part.Key)).ToArray();
        Raise(common.GivenUp, givenUp);
        LocalVersion = serverProfile.Version + (givenUp.Length > 0 ? 1ul : 0);
    }

    /// <summary>What belongs to the player, and not to one of his two games, goes over from the one that he gives up.</summary>
    private void TakeAlong(string otherGame)
    {
        var (common, deco) = (new StorageCommon(), new StorageDeco());
        try
        {
            SavedText.Read(otherGame, [common, deco]);
        }
        catch (JsonException)
        {
            return;
        }

        // A guest is offered a copy of the game that somebody else has left here. What that one has paid for is in his own.
        if (common.PlayerId == 0 || common.PlayerId == GetStorage<StorageCommon>().PlayerId)
        {
            EventManager.Instance.Trigger<GameGivenUpEvent>().Data(common, deco).Trigger();
        }
    }

    private void AnswerWaiting(bool isSettled)
    {
        var waiting = conflictResolvedCallback;
        conflictResolvedCallback = null;
        waiting?.Invoke(isSettled);
    }
}
