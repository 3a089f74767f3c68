using Ostrel.Hosting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Shop;

/// <summary>What the offers for a lost level hold. Two groups of players may get different ones.</summary>
public static class PlayOnOffers
{
    private const string AddMoveABTestKey = "extraMoveTest";
    private const string FirstGroup = "a";
    private const int UsualMoves = 5;

    extension(PopWindowBuilder)
    {
        /// <summary>The goods that stand for more moves.</summary>
        public static int AddMoveId => GoodsId.ExtraMoves;

        /// <summary>Goods and how many of them the player gets, in the order of the table.</summary>
        public static IReadOnlyList<(int Goods, int Count)> GetABTestItemData(int boosterId)
        {
            var groups = StorageManager.Instance.GetStorage<StorageCommon>().Abtests;
            var tables = TableManager.Instance;
            var (goods, counts) = groups.GetValueOrDefault(AddMoveABTestKey, FirstGroup) == FirstGroup
                ? tables.GetTableByID<TableMShop>(boosterId) is { } row ? (row.itemID, row.itemNum) : ("", "")
                : tables.GetTableByID<TableMShop_B>(boosterId) is { } other ? (other.itemID, other.itemNum) : ("", "");

            var list = GoodsList.Read(goods, counts, '|');
            if (!list.IsReadable)
            {
                Log.Error($"Offer {boosterId} holds '{counts}' of '{goods}'.");
            }

            return list.Items;
        }

        public static int GetMoveCount(int boosterId)
        {
            foreach (var (goods, count) in PopWindowBuilder.GetABTestItemData(boosterId))
            {
                if (goods == PopWindowBuilder.AddMoveId)
                {
                    return count;
                }
            }

            return UsualMoves;
        }
    }
}
