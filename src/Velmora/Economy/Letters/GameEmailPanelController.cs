/*
 * Shows a letter's title, text and gifts, and claims it however the player leaves: the button and
 * the back key both run OnClaim. Show builds one item for each gift that MailClaims recognises;
 * without any, a picture takes their place and the button says Ok instead of Claim.
 */
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Economy.Letters;

/// <summary>A letter. Whoever leaves it takes along what is in it.</summary>
public sealed class GameEmailPanelController : PopWindow<Mail>
{
    /// <summary>Gifts that need more become smaller.</summary>
    private const float WidthForGifts = 530;

    public override bool OnBack()
    {
        OnClaim();
        return true;
    }

    protected override int OpenSound => TessalyCommonConst.Mail_Sound_ID;

    protected override void Initialize() => Node.Get<Button>("ClaimButton").Clicked.Add(OnClaim);

    protected override void Show()
    {
        Node.Get<Label>("BG/TitleText").Text = Data.MailInfo?.Title ?? "";
        Node.Get<RuledPaper>("BG/Scroll View").Text = Data.MailInfo?.Message ?? "";
        // Made a list because GetGoods runs anew on each pass and would log its warning about
        // unknown rewards every time.
        var gifts = MailClaims.GetGoods(Data).ToList();
        var row = Node.Get<Row>("EmailRewardContainer");
        // Gone at once, so that Arrange and the width below count only the new items.
        row.Node.DestroyChildren(atOnce: true);
        var template = ResourcesManager.Instance.LoadResource<Scenode>(Prefab_Item_Prefix + "EmailRewardItem")!;
        foreach (var (goods, count) in gifts)
        {
            var item = template.Instantiate(row.Node);
            item.Get<Image>("AwardImage").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(goods);
            item.Get<Label>("AwardNumText").Text = GoodsText.GetAmount(goods, count);
        }

        row.Arrange();
        // A row 1060 wide is halved, one of 400 keeps its size. An empty row of width 0 divides to
        // infinity, and Min still gives 1.
        row.Transform.LocalScale = new(MathF.Min(1, WidthForGifts / row.Rect.Width));
        Node.Find("PIC").SetActive(gifts.Count == 0);
        Node.Get<Label>("ClaimButton/Text").Text = LocaleConfigManager.Instance.GetLocalizedString(
            gifts.Count == 0 ? "&key.UI_GENERAL_BUTTON_Ok" : "&key.UI_GENERAL_BUTTON_Claim");
    }

    private void OnClaim()
    {
        // Taken before the window closes, because the claim comes after that and still needs the
        // letter.
        var mail = Data;
        CloseWith(true);
        MailModel.Instance.ClaimMail(mail);
    }
}
