/*
 * Draws one booster slot below the board, either with the number owned or with a lock and the
 * level that opens it. LevelBottom.Init passes a shop package to setData, which finds the
 * booster's id, subscribes to BoosterChange and draws at once. Later change events redraw the slot
 * through Refresh, until Clear or the node's end drops the subscription. A boosterId of 0 means
 * that the slot is empty and not subscribed.
 */
using System.Globalization;
using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>A booster's place below the board: how many the player owns, or from which level on there are any.</summary>
public sealed class BoosterItem : StageletBehaviour, IUiElement
{
    /// <summary>Remembers what has been unlocked once.</summary>
    private const string UnlockedKey = "unlock_goods_";

    private int boosterId;

    /// <param name="packageId">The row of the shop that sells it.</param>
    public void setData(int packageId)
    {
        // Dropping the old subscription first keeps a repeated call from leaving two handlers. If
        // the package has no row, the slot stays empty.
        Clear();
        if (TableManager.Instance.GetTableByID<TableMShop>(packageId) is { } package)
        {
            // Set before Refresh, which looks up goods and count by this id.
            boosterId = int.Parse(package.itemID, CultureInfo.InvariantCulture);
            EventManager.Subscribe(EventManagerType.BoosterChange, BoosterChange);
            Refresh();
        }
    }

    public void Clear()
    {
        if (boosterId != 0)
        {
            boosterId = 0;
            EventManager.Unsubscribe(EventManagerType.BoosterChange, BoosterChange);
        }
    }

    protected override void OnDestroy() => Clear();

    private static bool IsLocked(TableGoods goods, int count)
    {
        string key = string.Create(CultureInfo.InvariantCulture, $"{UnlockedKey}{goods.id}");
        // All three must hold for a lock. With UnlockLevel 12, level 9 and none owned it is
        // locked; owning one opens it, and the stored 1 keeps it open after that one is used up.
        bool isLocked = PreferenceStore.GetInt(key) < 1 && MUserInfoManager.Instance.GetLevel() < goods.UnlockLevel && count < 1;
        if (!isLocked)
        {
            PreferenceStore.Set(key, 1);
        }

        return isLocked;
    }

    /// <summary>What a won level brings is seen in the next one.</summary>
    private void BoosterChange(object? goodsId)
    {
        // Also true when there is no session, so changes outside a level are drawn.
        if (SessionInfo.current is not { played.Result: LevelResult.Won })
        {
            Refresh();
        }
    }

    private void Refresh()
    {
        if (StoreManager.Instance.GetTableGoods(boosterId) is not { } goods)
        {
            return;
        }

        int count = MUserInfoManager.Instance.GetGoodsCount(boosterId);
        bool isLocked = IsLocked(goods, count);
        var icon = Node.Get<Image>("BoosterIcon");
        icon.Sprite = AssetLoaderUtils.GetSprite(AssetLoaderUtils.goods_prefix, "goods_" + goods.Icon);
        icon.Alpha = isLocked ? .35f : 1;
        icon.Node.GetOrAdd<UiGroup>().IsGrey = isLocked;
        Node.Find("LockImage").SetActive(isLocked);
        Node.Find("CountImage").SetActive(!isLocked && count > 0);
        Node.Find("PlusImage").SetActive(!isLocked && count < 1);
        Node.Get<Label>("CountImage/Count").Text = count.ToString(CultureInfo.CurrentCulture);
        Node.Get<Label>("LockImage/Level").Text = string.Create(CultureInfo.CurrentCulture, $"Lv.{goods.UnlockLevel}");
    }
}
