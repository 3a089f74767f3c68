/*
 * Shows name, count, description and picture of one package, and raises an event for the goods
 * that have a position of their own. Show reads the package from the table and keeps its goods in
 * itemId, which OnDismiss needs to tell whether the hammer was presented. The button only closes
 * the window; nothing is granted here.
 */
using System.Globalization;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.Economy.Wallet;

namespace Velmora.Level.Boosters;

/// <summary>Presents a booster that the player has just got for the first time. It is opened with the package of the shop that will sell it.</summary>
public sealed class GameGiveBoosterPanelController : PopWindow<int>
{
    private int itemId;

    protected override void Initialize() => Node.Get<Button>("Panel/BuyButton/GreenImage").Clicked.Add(CloseButtonClick);

    protected override void Show()
    {
        // An unknown package closes the window at once, before itemId is set or an event is
        // raised.
        if (TableManager.Instance.GetTableByID<TableMShop>(Data) is not { } package)
        {
            CloseButtonClick();
            return;
        }

        // The id is stored as text and has to be a single whole number; a list or an empty text
        // would throw here.
        itemId = int.Parse(package.itemID, CultureInfo.InvariantCulture);
        var locale = LocaleConfigManager.Instance;
        Node.Get<Label>("Panel/BgImage/ItemNameText").Text = string.Create(CultureInfo.CurrentCulture, $"{locale.GetLocalizedString(package.name)} x{MUserInfo.GetGiftCount(itemId)}");
        Node.Get<Label>("Panel/BgImage/DescriptionText").Text = locale.GetLocalizedString(package.unlock_des);
        Node.Get<Image>("Panel/BgImage/ItemImage").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(itemId);
        if (GetPosition(itemId) is { } position)
        {
            TessalyCommon.Instance.InvokeTessalyCommonPosEvent(position);
        }
    }

    protected override void OnDismiss()
    {
        // Only the hammer has an event for closing as well; the other three goods raise one on
        // opening alone.
        if (itemId == GoodsId.Hammer)
        {
            TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.CloseUnlockHammerPanel);
        }
    }

    private static TessalyPos? GetPosition(int goods) => goods switch
    {
        GoodsId.Hammer => TessalyPos.ShowUnlockHammerPanel,
        GoodsId.Row => TessalyPos.ShowUnlockCropperPanel,
        GoodsId.Column => TessalyPos.ShowUnlockWeightPanel,
        GoodsId.BigBomb => TessalyPos.ShowUnlockBlockBusterPanel,
        _ => null,
    };
}
