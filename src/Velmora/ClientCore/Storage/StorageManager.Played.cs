using System.Security.Cryptography;
using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage.Records;
using VornixSDK.Network.API.Protocol;

namespace Velmora.ClientCore.Storage;

/// <content>
/// What the player has done, other than what the game notes by itself. A saved game counts that for each machine, so that of two copies it can be told
/// whether one holds all that the other does, whichever way they have gone.
/// </content>
public sealed partial class StorageManager
{
    private static string MachineKey => "Machine." + RunningGame.Current.Host.Device.UniqueId;

    private bool hasPlayed;
    private bool isWithoutPlayer;

    // Counts what can't be saved here: the next start may go on without it.
    private string? lostMachine;

    /// <summary>What changes in the meantime is the game's own doing. It is saved as ever, but nobody would miss it.</summary>
    public void WithoutPlayer(Action change)
    {
        bool wasWithout = isWithoutPlayer;
        isWithoutPlayer = true;
        try
        {
            change();
        }
        finally
        {
            isWithoutPlayer = wasWithout;
        }
    }

    /// <summary>Whether the player has done something here that is not in the server's copy.</summary>
    public bool HasMoreThan(Profile serverProfile) =>
        hasPlayed || TryReadCommon(serverProfile) is not { PlayedAt: > 0 } other || !HoldsAll(other.Played, GetStorage<StorageCommon>().Played);

    internal void NoteChange(bool isUrgent, bool isNote)
    {
        LocalVersion++;
        SyncForce |= isUrgent;
        hasPlayed |= !isNote && !isWithoutPlayer;
    }

    private static bool HoldsAll(StorageDictionary<string, int> played, StorageDictionary<string, int> other) =>
        other.All(part => played.GetValueOrDefault(part.Key) >= part.Value);

    private static StorageCommon? TryReadCommon(Profile profile)
    {
        var common = new StorageCommon();
        try
        {
            SavedText.Read(profile.Json, [common]);
            return common;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The name under which this computer counts. A folder that was copied to another one gets a new name there.</summary>
    private static string GetMachine()
    {
        string name = PreferenceStore.GetText(MachineKey);
        if (name.Length == 0)
        {
            name = CreateMachine();
            PreferenceStore.Set(MachineKey, name);
        }

        return name;
    }

    private static string CreateMachine() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(4));

    /// <summary>Whether all that the player has done elsewhere is in the game here, too.</summary>
    private bool HoldsAllOf(Profile serverProfile) => TryReadCommon(serverProfile) is { PlayedAt: > 0 } other
        ? HoldsAll(GetStorage<StorageCommon>().Played, other.Played)
        : serverProfile.Version == RemoteVersionAck || serverProfile.Version == RemoteVersionLocal;

    /// <summary>Part of every save.</summary>
    private void CountPlay()
    {
        var common = GetStorage<StorageCommon>();
        common.UpdatedAt = DeviceHelper.CurrentTimeMillis();
        if (hasPlayed)
        {
            hasPlayed = false;
            string machine = PreferenceStore.IsFailing ? lostMachine ??= CreateMachine() : GetMachine();
            Count(common.Played, machine, common.Played.GetValueOrDefault(machine) + 1);
            common.PlayedAt = common.UpdatedAt;
        }
        else if (common.PlayedAt == 0)
        {
            common.PlayedAt = common.UpdatedAt;
        }
    }

    /// <summary>The player has decided against that copy. None of his machines is to ask him about it again, and that counts as something new.</summary>
    private void GiveUp(Profile serverProfile)
    {
        hasPlayed = true;
        var own = GetStorage<StorageCommon>().Played;
        foreach (var (machine, count) in TryReadCommon(serverProfile)?.Played.ToArray() ?? [])
        {
            Count(own, machine, Math.Max(own.GetValueOrDefault(machine), count));
        }
    }

    private static void Count(StorageDictionary<string, int> played, string machine, int count)
    {
        if (played.ContainsKey(machine))
        {
            played[machine] = count;
        }
        else
        {
            played.Add(machine, count);
        }
    }
}
