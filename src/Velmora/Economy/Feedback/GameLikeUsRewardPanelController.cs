/*
 * Shows what LikeUsUtils.GetReward names, but books it only on leaving, since the confirm button
 * and the close button share CloseButtonClick.
 */
using System.Globalization;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Feedback;

/// <summary>Thanks the player for his visit on the game's page. However he leaves, the reward is his.</summary>
public sealed class GameLikeUsRewardPanelController : PopWindow
{
    /// <summary>
    /// LikedUs marks the reward as taken while it gives it. If it was taken before, or the table
    /// names none, the next panel gets an empty list.
    /// </summary>
    protected override void CloseButtonClick() => CloseInto(AddGoodsPanelController.Show(LikeUsUtils.LikedUs()));

    protected override void Initialize() => Node.Get<Button>("btn_confirm/GreenImage").Clicked.Add(CloseButtonClick);

    protected override void Show()
    {
        var (goods, count) = LikeUsUtils.GetReward();
        Node.Get<Image>("BaseBoard/IconImage").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(goods);
        Node.Get<Label>("BaseBoard/DescriptionText").Text = LocaleConfigManager.Instance.GetLocalizedStringWithFormat(
            "&key.UI_LIKE_Reward_Msg",
            count.ToString("N0", CultureInfo.CurrentCulture));
    }
}
