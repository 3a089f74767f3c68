/*
 * Builds one line of a reward window from a prefab: picture, name and amount, with a short growing
 * motion and the sound of its goods. RewardRows calls Create for each line and later hands the
 * child "AwardImage" to PublicTitleBar.Receive, so the prefab must keep that name.
 */
using System.Globalization;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Rewards;

/// <summary>A line of a window that tells what the player has been given.</summary>
public static class RewardRow
{
    /// <summary>Between the name and the amount.</summary>
    private const float Gap = 12;

    /// <summary>It springs into its place. Its picture, "AwardImage", can fly on from there.</summary>
    public static Scenode Create(AddGoodData line, Scenode container)
    {
        var row = ResourcesManager.Instance.LoadResource<Scenode>(PopWindow.Prefab_Item_Prefix + nameof(RewardRow))!.Instantiate(container);
        row.Get<Image>("AwardImage").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(line.type);
        var amount = row.Get<Label>("AwardNumText");
        // Unlimited lives are a time in seconds; other goods are a number with a plus, so 1500
        // reads "+1,500" in an English culture.
        amount.Text = line.type == GoodsId.InfiniteLife
            ? CommonUtil.TimeFormatForInfiniteLife(line.addValue)
            : "+" + line.addValue.ToString("N0", CultureInfo.CurrentCulture);
        var name = row.Get<Label>("Name");
        name.Text = LocaleConfigManager.Instance.GetLocalizedString(GetName(line.type));
        // The name ends where the amount begins, so the amount's text has to be set first. With
        // the amount at X -20 and 80 wide, the right offset becomes -20 - 80 - 12 = -112.
        name.Rect.OffsetMax = name.Rect.OffsetMax with { X = amount.Rect.AnchoredPosition.X - amount.Layout.Width - Gap };
        row.Transform.LocalScale = new(.6f);
        row.Transform.ScaleTo(1, .3f, Eases.BackOut);
        TessalyCommon.Instance.m_Music.PlaySound(PublicTitleBar.GetSound(line.type));
        return row;
    }

    /// <summary>
    /// Life and InfiniteLife share the default arm, and so does any id without an arm of its own.
    /// </summary>
    private static string GetName(int goods) => goods switch
    {
        GoodsId.Coin => "&key.UI_HUD_CURRENCY_Coins",
        GoodsId.Cash => "&key.UI_HUD_CURRENCY_Cash",
        GoodsId.Medal => "&key.UI_ONE_THROUGH_Medals",
        _ => "&key.UI_DECOR_CHAPTER_REWARD_Lives",
    };
}
