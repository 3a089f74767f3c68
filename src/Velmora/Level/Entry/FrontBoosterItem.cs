using System.Globalization;
using Ostrel.Animation;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Wallet;
using Velmora.Level.Guide;
using Velmora.Level.Rules;

namespace Velmora.Level.Entry;

/// <summary>
/// A booster that can be taken along into a level. Picking it costs nothing yet: the level takes it from the player when it
/// places it on the board.
/// </summary>
public sealed class FrontBoosterItem : StageletBehaviour, IUiElement
{
    private int itemID;
    private int goodsId;
    private string ItemName = "";

    public bool selected { get; private set; }

    /// <summary>A window has opened in which the player can buy some.</summary>
    public Listeners<Showing> Buying { get; } = new();

    private int Count => MUserInfoManager.Instance.GetGoodsCount(goodsId);

    /// <param name="id">The package of the shop that sells it.</param>
    /// <param name="boosterPrefabName">The template by which the level knows it.</param>
    public void SetData(int id, string boosterPrefabName)
    {
        (itemID, ItemName) = (id, boosterPrefabName);
        goodsId = int.Parse(TableManager.Instance.GetTableByID<TableMShop>(id)!.itemID, CultureInfo.InvariantCulture);
        var goods = StoreManager.Instance.GetTableGoods(goodsId);
        Node.Get<Image>("UnlockScenode/BoosterIcon").Sprite = AssetLoaderUtils.GetSprite(AssetLoaderUtils.goods_prefix, "goods_" + goods?.Icon);
        Node.Get<Label>("LockScenode/Level").Text = string.Create(CultureInfo.CurrentCulture, $"Lv.{goods?.UnlockLevel}");
        Node.Get<Button>("UnlockScenode/Button").Clicked.Add(() => setSelected(!selected, manual: true));
        EventManager.Subscribe(EventManagerType.BoosterChange, boosterCountChnage);
        EventManager.Subscribe(EventManagerType.BuyBoosterSuccess, BuyBoosterSuccess);
        Refresh();
    }

    /// <param name="isPicked">Whether the booster comes along. Of one that the player doesn't own, some are offered to him first.</param>
    /// <param name="manual">Whether he has tapped on it.</param>
    public void setSelected(bool isPicked, bool manual)
    {
        if (isPicked && Count < 1)
        {
            Buying.Call(PopWindowBuilder.Pop(PopName.GameBuyItemPanel, itemID));
            return;
        }

        selected = isPicked;
        if (isPicked)
        {
            LevelHelper.Instance.FrontBoosters[goodsId] = ItemName;
            GuideManager.Instance.NextGuide();
        }
        else
        {
            LevelHelper.Instance.FrontBoosters.Remove(goodsId);
        }

        if (isPicked || manual)
        {
            TessalyCommon.Instance.m_Music.PlaySound(isPicked ? TessalyCommonConst.Switch_Sound_ID : TessalyCommonConst.SwitchOff_Sound_ID);
        }

        Refresh();
        var icon = Node.Find("UnlockScenode/BoosterIcon").Transform;
        icon.LocalScale = new(isPicked ? 1.2f : .9f);
        icon.ScaleTo(1, .25f, Eases.BackOut);
    }

    protected override void OnDestroy()
    {
        EventManager.Unsubscribe(EventManagerType.BoosterChange, boosterCountChnage);
        EventManager.Unsubscribe(EventManagerType.BuyBoosterSuccess, BuyBoosterSuccess);
    }

    /// <summary>A gift may unlock it.</summary>
    private void boosterCountChnage(object? arg) => Refresh();

    private void BuyBoosterSuccess(object? buyBoosterID)
    {
        if (buyBoosterID is int bought && bought == goodsId)
        {
            setSelected(true, manual: false);
        }
    }

    private void Refresh()
    {
        bool isLocked = BoosterLock.IsLocked(goodsId);
        Node.Find("LockScenode").SetActive(isLocked);
        var open = Node.Find("UnlockScenode");
        open.SetActive(!isLocked);
        open.Find("selectBg").SetActive(selected);
        open.Find("choose").SetActive(selected);
        open.Find("CountImage").SetActive(!selected && Count > 0);
        open.Find("PlusImage").SetActive(!selected && Count < 1);
        open.Get<Label>("CountImage/count").Text = Count.ToString(CultureInfo.CurrentCulture);
    }
}
