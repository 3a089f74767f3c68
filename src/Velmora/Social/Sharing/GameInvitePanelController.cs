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

    private string reward = "";
    private string level = "";

    private static LocaleConfigManager Texts => LocaleConfigManager.Instance;

    private static bool IsServerShared => ServerPlace.TryFind() is { Own: null };

    protected override void Initialize()
    {
        var row = TableManager.Instance.GetTableByID<TableInvite>(1) ?? new TableInvite();
        reward = GoodsList.ReadPairs(row.Reward).FirstOrDefault().Count.ToString(CultureInfo.InvariantCulture);
        level = row.RewardLevel.ToString(CultureInfo.InvariantCulture);
        Node.Get<Label>("BaseBoard/Amount").Text = reward;
        Node.Get<Label>("BaseBoard/Text").Text = Texts.GetLocalizedStringWithFormat("&key.UI_INVITE_PANEL_Content", reward);
        Node.Get<Label>("Text").Text = Texts.GetLocalizedStringWithFormat("&key.UI_INVITE_PANEL_Tips", level);
        Node.Get<Button>("Btninvite").Clicked.Add(InviteFriendByFB);
        if (!IsServerShared)
        {
            ShowWithoutReward();
        }
    }

    protected override void Show() => TimeSheduler.Schedule(this, TimeToRest, ShareCards.Save);

    private void ShowWithoutReward()
    {
        foreach (string part in (string[])["BaseBoard/Arrow", "BaseBoard/Coins", "BaseBoard/Amount", "Text"])
        {
            Node.Find(part).SetActive(false);
        }

        var friends = Node.Find("BaseBoard/Friends");
        friends.Rect.AnchoredPosition = friends.Rect.AnchoredPosition with { X = Rect.Width / 2 };
        var words = Node.Get<Label>("BaseBoard/Text");
        (words.Text, words.Rect.Size) = (Texts.GetLocalizedString("&key.UI_INVITE_PANEL_Content_Free"), words.Rect.Size with { Y = 110 });
    }

    /// <summary>By a messenger where there is one.</summary>
    private void InviteFriendByFB()
    {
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
            GamePauseManager.Instance.GameLeadPause(ShowReward);
        }
        else
        {
            ShareBtnController.Instance.Invite(ShowReward);
        }
    }

    private void ShowReward() => PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
    {
        title = "&key.UI_INVITE_SUCCESS_Title",
        message = IsServerShared
            ? Texts.GetLocalizedStringWithFormats("&key.UI_INVITE_SUCCESS_Content", reward, level)
            : "&key.UI_INVITE_SUCCESS_Content_Free",
        displayCloseBtn = false,
    });
}
