using System.Globalization;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Economy.Shop;

/// <summary>Who is offered the starter pack, and for how long.</summary>
public static class StarterPackUtils
{
    public static StarterPackState State
    {
        get => (StarterPackState)Saved.ShouldShowStarterPack;
        set => Saved.ShouldShowStarterPack = (int)value;
    }

    /// <summary>Null before the player has seen the offer.</summary>
    public static long? SecondsLeft =>
        long.TryParse(Saved.StarterPackShowTime, NumberStyles.None, CultureInfo.InvariantCulture, out long start)
        && TableManager.Instance.GetTableByID<TableStarterPack>(1) is { } pack
            ? start + pack.TimeLength - Popupbase.GetTimestamp()
            : null;

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    /// <summary>Whether the offer is due. Who has paid already when this asks first never gets it.</summary>
    public static bool Check_If_Should_Auto_Show_StarterPack()
    {
        if (Popupbase.GetLevel() <= GetStartShowStarterPackLevel())
        {
            return false;
        }

        if (State == StarterPackState.Undecided && StorageManager.Instance.GetStorage<StorageCommon>().RevenueUSDCents != 0)
        {
            State = StarterPackState.Settled;
        }

        return State is StarterPackState.Undecided or StarterPackState.Promised;
    }

    /// <summary>The offer comes above this level.</summary>
    public static int GetStartShowStarterPackLevel() => TableManager.Instance.GetTableByID<TableStarterPack>(1)?.UnlockLevel1 ?? int.MaxValue;

    /// <summary>Called when the offer is shown by itself: its time runs, and the home screen has a button for it.</summary>
    public static void ShouldShowStarterPackButton()
    {
        State = StarterPackState.Running;
        Begin();
    }

    /// <summary>The time is up.</summary>
    public static void SetOutOfData()
    {
        if (State == StarterPackState.Running)
        {
            State = StarterPackState.Over;
        }
    }

    internal static void BeginOnce()
    {
        if (string.IsNullOrEmpty(Saved.StarterPackShowTime))
        {
            Begin();
        }
    }

    private static void Begin() => Saved.StarterPackShowTime = Popupbase.GetTimestamp().ToString(CultureInfo.InvariantCulture);
}
