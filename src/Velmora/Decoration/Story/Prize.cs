/*
 * Pairs a kind of goods with an amount, credits it to the player, and builds the row that
 * announces it. Give and CreateRow don't call each other: a row only displays, so showing one
 * credits nothing.
 */
using System.Globalization;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Velmora.Decoration.Story;

/// <summary>Coins, cash, or seconds of unlimited lives.</summary>
internal readonly record struct Prize(int Goods, int Amount)
{
    public bool IsKnown => Goods is GoodsId.Coin or GoodsId.Cash or GoodsId.InfiniteLife;

    /// <summary>
    /// Whatever is neither coins nor cash gets the text for lives, so IsKnown has to rule out other
    /// goods first.
    /// </summary>
    private string Name => LocaleConfigManager.Instance.GetLocalizedString(Goods switch
    {
        GoodsId.Coin => "&key.UI_HUD_CURRENCY_Coins",
        GoodsId.Cash => "&key.UI_HUD_CURRENCY_Cash",
        _ => "&key.UI_DECOR_CHAPTER_REWARD_Lives",
    });

    public void Give()
    {
        // Here Amount is a duration in seconds for the life manager; otherwise it is a number of
        // pieces for the wallet.
        if (Goods == GoodsId.InfiniteLife)
        {
            MLifeManager.Instance.life.AddInfiniteLife(Amount, TessalyPos.CompleteChapaterGot);
        }
        else
        {
            MUserInfoManager.Instance.AddGoods(Goods, Amount, TessalyPos.CompleteChapaterGot, true);
        }
    }

    /// <summary>A line that tells of it, which springs into its place.</summary>
    public Scenode CreateRow(Scenode container)
    {
        var row = ResourcesManager.Instance.LoadResource<Scenode>(PopWindow.Prefab_Item_Prefix + "PrizeRow")!.Instantiate(container);
        row.Get<Image>("AwardImage").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(Goods);
        row.Get<Label>("Name").Text = Name;
        // 1500 coins read "+1,500" in an English culture, while lives are formatted as a time.
        row.Get<Label>("AwardNumText").Text = Goods == GoodsId.InfiniteLife
            ? CommonUtil.TimeFormatForInfiniteLife(Amount)
            : "+" + Amount.ToString("N0", CultureInfo.CurrentCulture);
        // The small scale is set before the tween, which grows from it, overshoots 1 and settles;
        // the row is returned while still growing.
        row.Transform.LocalScale = new(.6f);
        row.Transform.ScaleTo(1, .3f, Eases.BackOut);
        TessalyCommon.Instance.m_Music.PlaySound(PrizeBar.GetSound(Goods));
        return row;
    }
}
