/*
 * Holds plain int constants, so nothing stops two actions from sharing a number; a changed value
 * would put new records under another meaning than old ones.
 */
namespace Velmora.AppShell.Positions;

/// <summary>What the player did with a live event, as the analytics number it.</summary>
public static class OpsEventAction
{
    public const int ShowIcon = 0;
    public const int PopMain = 1;
    public const int Play = 2;
    public const int ViewReward = 3;
    public const int ClaimReward = 4;
    public const int PopHelp = 5;
    public const int PopRank = 6;
    public const int Purchase = 7;
    public const int ClaimPurchase = 8;
    /// <summary>
    /// The values jump from 8 to 13 here, so write each out.
    /// </summary>
    public const int RefreshReward = 13;
    public const int RefreshConfirm = 14;
    public const int PopEventPromotion = 15;
    public const int PopEventEnd = 16;
    public const int QuitPopup = 17;
    public const int QuitNo = 18;
    public const int QuitYes = 19;
    public const int RewardReadyPopup = 20;
}
