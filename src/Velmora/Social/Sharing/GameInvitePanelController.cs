/*
 * Shows what an invitation brings and sends it. Initialize picks the texts, with a reward or
 * without, and keeps the later thanks in a field. A click tries the messenger first and falls back
 * to ShareBtnController, which works with a picture, the clipboard and a folder. Both ways are
 * given ShowReward, which shows the thanks.
 */
using System.Globalization;
using Ostrel.UI;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Timing;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Rewards;
using Velmora.Net.Calls;
using Velmora.Net.Facebook;

namespace Velmora.Social.Sharing;

/// <summary>Invites a friend, and tells what one brings who comes and stays. Only a server that both play on can know that he has come.</summary>
public sealed class GameInvitePanelController : PopWindow
{
    /// <summary>Until then the window has come to rest, and nobody sees that drawing takes a moment.</summary>
    private const float TimeToRest = .6f;

    /// <summary>
    /// Starts as a text key and is replaced by finished text when there is a reward; the dialog is
    /// given either.
    /// </summary>
    private string thanks = "&key.UI_INVITE_SUCCESS_Content_Free";

    private static LocaleConfigManager Texts => LocaleConfigManager.Instance;

    protected override void Initialize()
    {
        string content = Texts.GetLocalizedString("&key.UI_INVITE_PANEL_Content_Free"), tips = "";
        // True only if a place is found and its Own is null; with no place at all it is false, and
        // Company is shown instead of Reward.
        bool isRewarded = ServerPlace.TryFind() is { Own: null };
        Node.Find("BaseBoard/Reward").SetActive(isRewarded);
        Node.Find("BaseBoard/Company").SetActive(!isRewarded);
        // If the table has no row 1, the texts stay those without a reward.
        if (isRewarded && TableManager.Instance.GetTableByID<TableInvite>(1) is { } row)
        {
            // Only the first pair of the reward list is named, and only by its count.
            string reward = GoodsList.ReadPairs(row.Reward).FirstOrDefault().Count.ToString(CultureInfo.InvariantCulture);
            string level = row.RewardLevel.ToString(CultureInfo.InvariantCulture);
            Node.Get<Label>("BaseBoard/Reward/Amount").Text = reward;
            content = Texts.GetLocalizedStringWithFormat("&key.UI_INVITE_PANEL_Content", reward);
            tips = Texts.GetLocalizedStringWithFormat("&key.UI_INVITE_PANEL_Tips", level);
            thanks = Texts.GetLocalizedStringWithFormats("&key.UI_INVITE_SUCCESS_Content", reward, level);
        }

        Node.Get<Label>("BaseBoard/Text").Text = content;
        Node.Get<Label>("Text").Text = tips;
        Node.Get<Button>("Btninvite").Clicked.Add(InviteFriendByFB);
    }

    /// <summary>
    /// Draws the missing cards ahead of a click. A player who clicks sooner loses nothing, as
    /// ShareBtnController.Invite calls ShareCards.Save itself, and that skips pictures already
    /// there or on their way.
    /// </summary>
    protected override void Show() => TimeSheduler.Schedule(this, TimeToRest, ShareCards.Save);

    /// <summary>By a messenger where there is one.</summary>
    private void InviteFriendByFB()
    {
        // Reported before anything is sent, so it counts clicks and not invitations.
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = TessalyPos.SettingInviteClicked, m_Params = ["invite"] });
        bool isSent = FacebookManager.MessangerShare(
            CommonUtil.CombineUrl("Invite"),
            CommonUtil.InvitePicture,
            CommonUtil.FBid,
            Texts.GetLocalizedString("&key.SystemShare_Social_Title:"),
            Texts.GetLocalizedString("&key.SystemShare_Social_Content:"),
            "Play Now");
        if (isSent)
        {
            // Here the pause has to be started by hand, while Invite starts its own once the
            // picture is saved and the link copied. If no folder can be opened, Invite calls
            // ShowReward after its dialog instead.
            GamePauseManager.Instance.GameLeadPause(ShowReward);
        }
        else
        {
            ShareBtnController.Instance.Invite(ShowReward);
        }
    }

    /// <summary>
    /// Only a message: nothing is paid out here.
    /// </summary>
    private void ShowReward() => PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
    {
        title = "&key.UI_INVITE_SUCCESS_Title",
        message = thanks,
        displayCloseBtn = false,
    });
}
