using System.Globalization;
using Ostrel.Preferences;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Lives;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Economy.Wallet;

/// <summary>What the player owns, and how it changes. Every gift and every payment ends here.</summary>
public sealed class MUserInfo
{
    private const string InviteFailedKey = "InviteAwardRequestFailed";

    /// <summary>Gifts for reaching a level.</summary>
    private static readonly (int Level, int Goods, int Count)[] Gifts =
    [
        (7, GoodsId.Rocket, 3), (7, GoodsId.Bomb, 3), (7, GoodsId.ColourBomb, 3),
        (10, GoodsId.Hammer, 4), (13, GoodsId.Row, 3), (17, GoodsId.Column, 3), (20, GoodsId.BigBomb, 3),
    ];

    private readonly Event<int, int, bool> changed = new();

    /// <summary>How many of some goods the player gets with the level that brings them first.</summary>
    public static int GetGiftCount(int goodsId) => Array.Find(Gifts, gift => gift.Goods == goodsId).Count;

    /// <summary>The level to be played next. Setting it brings the gifts of that level.</summary>
    public int Level
    {
        get => Math.Max(Store.Level, 1);
        set
        {
            foreach (var (_, goods, count) in Gifts.Where(gift => gift.Level == value))
            {
                MUserInfoManager.Instance.AddGoods(goods, count, TessalyPos.TutorialGot, false);
            }

            Store.Level = value;
            notifyChanged(0, value, false);
            if (TableManager.Instance.GetTableByID<TableInvite>(1) is { } invite && value > invite.RewardLevel)
            {
                sendInviteAwardRequest();
            }
        }
    }

    public int Coin => Store.Coin;

    public int Cash => Store.Cash;

    public int Life => Store.Life;

    private static StorageTessalyCommonProtect Store => StorageManager.Instance.GetStorage<StorageTessalyCommonProtect>();

    public int GetGoodsValue(int type) => type switch
    {
        GoodsId.Coin => Coin,
        GoodsId.Life => Life,
        GoodsId.Cash => Cash,
        _ => Store.Goods.TryGetValue(Key(type), out int count) ? count : 0,
    };

    /// <summary>Adds to a count, or takes from it; it never falls below nothing.</summary>
    /// <param name="itemType">The goods id.</param>
    /// <param name="amount">Below 0 to take away.</param>
    /// <param name="data">Why, for the analytics.</param>
    /// <param name="delay">Whether the observers wait for the picture of it to arrive.</param>
    public void ItemChange(int itemType, int amount, TessalyPosData data, bool delay)
    {
        int before = GetGoodsValue(itemType);
        if (itemType == GoodsId.Life && amount < 0 && before >= MLife.LifeMaxCount)
        {
            MLifeManager.Instance.StartCountDown();
        }

        int after = Limit(itemType, (long)before + amount);
        Write(itemType, after);
        notifyChanged(itemType, after, delay);

        // Of money that isn't there nothing can be taken. Of anything else it is reported how much was asked for.
        bool isShort = itemType is not (GoodsId.Coin or GoodsId.Cash) && (long)before + amount < 0;
        TessalyCommon.Instance.m_BI.ItemChange_BI(ToItem(itemType), before, isShort ? amount : after - before, data, itemType);
    }

    public void SetGoodsValue(int type, int value, bool delay)
    {
        int after = Limit(type, value);
        Write(type, after);
        notifyChanged(type, after, delay);
    }

    /// <param name="observer">Gets the goods id (0 for the level), the new count, and whether a picture of it is still on its way.</param>
    public void AddObserver(Action<int, int, bool> observer)
    {
        if (!changed.Has(observer))
        {
            changed.Add(observer);
        }
    }

    public void RemoveObserver(Action<int, int, bool> observer) => changed.Remove(observer);

    public void notifyChanged(int type, int value, bool delay) => changed.Call(type, value, delay);

    /// <summary>Tells the server that an invited player has come far enough for the reward of whoever invited him.</summary>
    public void sendInviteAwardRequest()
    {
        if (StorageManager.Instance.TryGetStorage<StorageCommon>()?.InviteCode is not { Length: > 0 } code)
        {
            return;
        }

        SdkContext.Current.Server.Send<SInviteFinished>(
            new CInviteFinished { InviteCode = code },
            static _ => PreferenceStore.Delete(InviteFailedKey),
            static (error, message, _) =>
            {
                DebugUtil.Log($"The invite reward could not be reported: {error} {message}");
                PreferenceStore.Set(InviteFailedKey, 0);
            });
    }

    /// <summary>Sends again what failed last time.</summary>
    public void checkInviteAwardRequest()
    {
        if (PreferenceStore.Has(InviteFailedKey))
        {
            sendInviteAwardRequest();
        }
    }

    private static string Key(int type) => type.ToString(CultureInfo.InvariantCulture);

    private static int Limit(int type, long count) =>
        (int)Math.Clamp(count, 0, type == GoodsId.Life ? MLife.LifeMaxCount : int.MaxValue);

    /// <summary>Coins, cash and lives have fields of their own; the dictionary mirrors them.</summary>
    private static void Write(int type, int count)
    {
        var store = Store;
        switch (type)
        {
            case GoodsId.Coin:
                store.Coin = count;
                break;
            case GoodsId.Life:
                store.Life = count;
                break;
            case GoodsId.Cash:
                store.Cash = count;
                break;
        }

        string key = Key(type);
        if (store.Goods.ContainsKey(key))
        {
            store.Goods[key] = count;
        }
        else
        {
            store.Goods.Add(key, count);
        }
    }

    private static BiEventDecoration.Types.Item ToItem(int type) => type switch
    {
        GoodsId.Life => BiEventDecoration.Types.Item.Energy,
        GoodsId.Cash => BiEventDecoration.Types.Item.Cash,
        GoodsId.InfiniteLife => BiEventDecoration.Types.Item.EnergyInfinite,
        GoodsId.Rocket => BiEventDecoration.Types.Item.BoostRocket,
        GoodsId.Bomb => BiEventDecoration.Types.Item.BoostBomb,
        GoodsId.ColourBomb => BiEventDecoration.Types.Item.BootsDisco,
        GoodsId.Hammer => BiEventDecoration.Types.Item.BoostHammer,
        GoodsId.Row => BiEventDecoration.Types.Item.BoostCropper,
        GoodsId.Column => BiEventDecoration.Types.Item.BoostWeight,
        GoodsId.BigBomb => BiEventDecoration.Types.Item.BoostBlockbuster,
        GoodsId.Medal => BiEventDecoration.Types.Item.EventBlueprint,
        GoodsId.PiggyBankCoin => BiEventDecoration.Types.Item.EventPiggyBankCoin,
        _ => BiEventDecoration.Types.Item.Coin,
    };
}
