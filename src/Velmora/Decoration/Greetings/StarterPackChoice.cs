using Velmora.AppShell.Services;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Shop;

namespace Velmora.Decoration.Greetings;

/// <summary>Decides once in a saved game what becomes of the starter pack for who has played before there was one.</summary>
internal static class StarterPackChoice
{
    /// <summary>Whether the player gets the offer right now.</summary>
    public static bool IsOfferedAtFirstSight()
    {
        var saved = StorageManager.Instance.GetStorage<StorageDeco>().CommonData;
        if (saved.CheckedStarterPackStatus || TableManager.Instance.GetTableByID<TableStarterPack>(1) is not { } offer)
        {
            return false;
        }

        saved.CheckedStarterPackStatus = true;
        if (StarterPackUtils.State != StarterPackState.Undecided)
        {
            return false;
        }

        int level = ModuleCaller.GetLevel();
        if (level >= offer.UnlockLevel1 && level < offer.UnlockLevel2)
        {
            return true;
        }

        StarterPackUtils.State = level >= offer.UnlockLevel2 ? StarterPackState.TooLate
            : level > 1 ? StarterPackState.Promised
            : StarterPackState.Undecided;
        return false;
    }
}
