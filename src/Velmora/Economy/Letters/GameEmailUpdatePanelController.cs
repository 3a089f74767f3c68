/*
 * Shows the fixed gift for an update, an amount of InfiniteLife set by MailModel.UpdateGift, and
 * books it when the claim button is pressed.
 */
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Letters;

/// <summary>Thanks for an update, with a gift. Nobody leaves without it.</summary>
public sealed class GameEmailUpdatePanelController : PopWindow
{
    /// <summary>
    /// Answers the key without doing anything, so here, unlike with an ordinary letter, going back
    /// doesn't claim.
    /// </summary>
    public override bool OnBack() => true;

    protected override int OpenSound => TessalyCommonConst.Mail_Sound_ID;

    protected override void Initialize() => Node.Get<Button>("ClaimButton").Clicked.Add(OnClaim);

    protected override void Show()
    {
        Node.Get<RuledPaper>("BG/Scroll View").Text = LocaleConfigManager.Instance.GetLocalizedString("&key.UI_MAIL_UPDATE_Msg");
        Node.Get<Image>("Reward/ItemIcon").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(GoodsId.InfiniteLife);
        Node.Get<Label>("Reward/AwardNumText").Text = GoodsText.GetAmount(GoodsId.InfiniteLife, MailModel.UpdateGift);
    }

    /// <summary>
    /// The gift is claimed first, and the lines that come back are what the next panel shows.
    /// </summary>
    private void OnClaim() => CloseInto(AddGoodsPanelController.Show(MailModel.Instance.ClaimUpdateGift()));
}
