using Velmora.AppShell.Windows;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;
using Velmora.Level.Display;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>What a player can still do when his moves have run out.</summary>
public static class PlayOn
{
    extension(PopWindowBuilder)
    {
        /// <summary>Puts the moves and the pieces of a package into a booster, and that into the queue of the level.</summary>
        public static void AddItem(int boosterId, AddMoveBooster booster)
        {
            booster.bombReference = [];
            foreach (var (goods, count) in PopWindowBuilder.GetABTestItemData(boosterId))
            {
                if (goods == GoodsId.ExtraMoves)
                {
                    booster.movesCount = count;
                }
                else if (GetPiece(goods) is { } piece)
                {
                    booster.bombReference.AddRange(Enumerable.Repeat(piece, count));
                }
            }

            SessionInfo.current.mBooster.Add(booster);
        }
    }

    public static Showing Offer() => PopWindowBuilder.Pop(PopName.GameFailPanel, LevelHelper.Instance.retryReliveCount);

    /// <summary>Called when he has declined: who would lose more than the level is asked once more.</summary>
    public static Showing OfferLastChance()
    {
        bool hasPass = OneTimePassMgr.Instance.isActiveStart();
        return hasPass || Stakes.Streak > 0
            ? PopWindowBuilder.Pop(hasPass ? PopName.GameOnePassRecommentPanel : PopName.GameWinStreekRecommentPanel, LevelHelper.Instance.retryReliveCount)
            : Showing.Over();
    }

    private static string? GetPiece(int goods) => goods switch
    {
        GoodsId.Rocket => "HorVGrayBomb",
        GoodsId.Bomb => "GrayBomb",
        GoodsId.ColourBomb => "DiscoBomb",
        _ => null,
    };
}
