/*
 * Shows the reward for a visit to the page and, when the player agrees, opens that page. LikeUs
 * gives nothing itself: after a second it closes into the thanking panel, which books the reward.
 */
using System.Globalization;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Timing;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Feedback;

/// <summary>Shows the player the way to the game's Facebook page, and thanks him when he has gone it.</summary>
public sealed class GameLikeUsPanelController : PopWindow
{
    private const float TimeToLeave = 1;

    protected override void Initialize() => Node.Get<Button>("btn_likeus/GreenImage").Clicked.Add(LikeUs);

    protected override void Show()
    {
        var (goods, count) = LikeUsUtils.GetReward();
        Node.Get<Image>("BaseBoard/Reward").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(goods);
        Node.Get<Label>("BaseBoard/Reward/Count").Text = count.ToString("N0", CultureInfo.CurrentCulture);
    }

    protected override void CloseButtonClick()
    {
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.LikeUsClickLater);
        base.CloseButtonClick();
    }

    private void LikeUs()
    {
        // Locked first, because the panel stays for another second. A second press would open the
        // page and schedule the closing again, and the close button would leave without the
        // thanks.
        Node.Get<Button>("btn_likeus/GreenImage").IsInteractable = CloseButton!.IsInteractable = false;
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.LikeUsClickLike);
        TessalyCommon.Instance.m_Utils.OpenFacebookFanpage();
        TimeSheduler.Schedule(this, TimeToLeave, () => CloseInto(PopWindowBuilder.Pop(PopName.GameLikeUsRewardPanel)));
    }
}
