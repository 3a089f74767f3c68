using System.Globalization;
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
    /// <summary>Ends the names under which a machine counts until it has met the server's copy. No other machine ever sees them.</summary>
    private const char NotMet = '?';

    private static string MachineKey => "Machine." + RunningGame.Current.Host.Device.UniqueId;

    private bool hasPlayed;
    private bool isWithoutPlayer;

    /// <summary>
    /// Whether it is known in this run how the server's copy stands to the game here. The player may have brought back an old one from a backup, and what he plays
    /// in that must not pass for what he had played here before.
    /// </summary>
    private bool hasMetCopy;

    // Counts what can't be saved here: the next start may go on without it.
    private string? lostMachine;

    // What counts here only because it has come along when the player chose the server's game. If he still has to get a newer copy of that, it comes along again.
    private KeyValuePair<string, int>[] takenAlong = [];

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

    /// <summary>
    /// Whether the player has done something here that is not in the server's copy, and that he hasn't given up for it. What comes along into either game
    /// doesn't count.
    /// </summary>
    public bool HasMoreThan(Profile serverProfile) => HasMoreThan(serverProfile, but: takenAlong);

    internal void NoteChange(bool isUrgent, bool isNote)
    {
        LocalVersion++;
        SyncForce |= isUrgent;
        hasPlayed |= !isNote && !isWithoutPlayer;
    }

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

    private bool HasMoreThan(Profile serverProfile, KeyValuePair<string, int>[] but) =>
        hasPlayed || TryReadCommon(serverProfile) is not { PlayedAt: > 0 } other || GetStorage<StorageCommon>().Played.Except(but).Any(part =>
            part.Value > GetCount(other, part.Key));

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
        ? other.Played.All(part => GetStorage<StorageCommon>().Played.TryGetValue(part.Key, out int count) && count >= part.Value)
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
            machine += hasMetCopy ? "" : NotMet;
            Set(common.Played, machine, GetCount(common, machine) + 1);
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
        var own = GetStorage<StorageCommon>();
        if (TryReadCommon(serverProfile) is { } other && other.PlayerId == own.PlayerId)
        {
            Raise(own.Played, other.Played);
            Raise(own.GivenUp, other.GivenUp);
        }
    }

    /// <summary>What another machine has given up for that copy stays given up when this game takes its place.</summary>
    private void KeepGivenUp(Profile serverProfile)
    {
        if (TryReadCommon(serverProfile) is { } other)
        {
            ulong version = LocalVersion;
            Raise(GetStorage<StorageCommon>().GivenUp, other.GivenUp);
            LocalVersion = version;
        }
    }

    /// <summary>From here on everything counts under the machine's own name: the server's copy holds nothing that isn't here, or the player has decided.</summary>
    private void MeetCopy()
    {
        hasMetCopy = true;
        var common = GetStorage<StorageCommon>();
        var played = common.Played;
        ulong version = LocalVersion;
        foreach (var (name, count) in played.Where(static part => part.Key.EndsWith(NotMet)).ToArray())
        {
            string machine = name.TrimEnd(NotMet);
            Set(played, machine, GetCount(common, machine) + count);
            played.Remove(name);
        }

        LocalVersion = version;
    }

    /// <summary>A guest begins with a copy of the game that an account has had here, and from then on it is a game of his own.</summary>
    private void PartFromAccount(ulong guest)
    {
        // What he plays must never pass for a later state of the account's game, nor come into another account what that one has bought.
        var common = GetStorage<StorageCommon>();
        common.Played.Clear();
        common.GivenUp.Clear();
        common.DeliveredProducts.Clear();

        // By this it is more than a game in which nobody has ever played. All machines of this player begin alike.
        common.Played.Add(guest.ToString(CultureInfo.InvariantCulture), 0);
    }

    /// <summary>How far a machine has counted. What was given up counts, too, so that nothing new passes for that.</summary>
    private static int GetCount(StorageCommon common, string machine) =>
        Math.Max(common.Played.GetValueOrDefault(machine), common.GivenUp.GetValueOrDefault(machine));

    private static void Raise(StorageDictionary<string, int> played, IEnumerable<KeyValuePair<string, int>> other)
    {
        foreach (var (machine, count) in other)
        {
            Set(played, machine, Math.Max(played.GetValueOrDefault(machine), count));
        }
    }

    private static void Set(StorageDictionary<string, int> played, string machine, int count)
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
