/*
 * Turns a reward text into a grid of gifts and, once the player confirms, hands them one by one to
 * the counters in the title bar. Show fills the list of gifts, and FlyAway later walks through it
 * in the same order. Nothing is given here: the wallet holds the gifts already, and only the
 * displayed counts start from lower values. Confirm plays the way out to its end before the window
 * closes, while OnBack closes it at once.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Events.ChestChallenge;

/// <summary>Shows what the player has found in a chest or a box. It is his already. It is opened with a reward text, see <see cref="GoodsList.ReadPairs"/>.</summary>
public sealed class GameChestRewardPanelController : PopWindow<string>
{
    private const int MostInARow = 4;
    private const float RowHeight = 140;
    private const float OtherHeight = 352;
    private const float TimeBetweenGifts = .12f;

    private readonly List<(Scenode Picture, AddGoodData Line)> gifts = [];
    private PublicTitleBar bar = null!;
    private bool isLeaving;

    /// <summary>Whoever is in a hurry has everything already.</summary>
    public override bool OnBack()
    {
        CloseWith(true);
        return true;
    }

    protected override void Initialize()
    {
        bar = Node.Get<PublicTitleBar>("TopContainer");
        Node.Get<Button>("Panel/ConfirmButton").Clicked.Add(Confirm);
    }

    protected override void Show()
    {
        // Goods that occur twice in the text share one line, at the place of the first: coins of
        // 50 and 30 become one line of 80.
        var lines = GoodsList.ReadPairs(Data).GroupBy(static gift => gift.Goods, static gift => gift.Count).Select(static gift => CreateLine(gift.Key, gift.Sum())).ToList();
        // Rounds up to full rows and keeps one even for an empty text: five kinds of goods give (5
        // + 3) / 4 = 2 rows, so a height of 352 + 2 * 140 = 632.
        int rows = Math.Max((lines.Count + MostInARow - 1) / MostInARow, 1);
        var panel = Node.Find("Panel");
        panel.Rect.Size = panel.Rect.Size with { Y = OtherHeight + rows * RowHeight };
        var grid = panel.Get<Grid>("ChestReward");
        grid.CellSize = new Vector2(124, RowHeight);
        var template = ResourcesManager.Instance.LoadResource<Scenode>(Prefab_Item_Prefix + "ChestGift")!;
        float delay = .25f;
        foreach (var line in lines)
        {
            var item = template.Instantiate(grid.Node);
            item.Get<Image>("AwardImage").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(line.type);
            item.Get<Label>("AwardNumText").Text = line.type == GoodsId.InfiniteLife
                ? CommonUtil.TimeFormatForInfiniteLife(line.addValue)
                : string.Create(CultureInfo.CurrentCulture, $"x{line.addValue}");
            // The default scale is zero, so a gift stays unseen until its turn: the first grows
            // after .25 seconds, the second after .37.
            item.Transform.LocalScale = default;
            item.Transform.ScaleTo(1, .35f, Eases.BackOut).After(delay);
            delay += TimeBetweenGifts;
            gifts.Add((item.Find("AwardImage"), line));
        }

        bar.Show(lines);
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.Goods_Sound_ID);
    }

    /// <summary>The counters below show what has come, too.</summary>
    protected override void OnDismiss()
    {
        var wallet = MUserInfoManager.Instance;
        wallet.notifyChanged(GoodsId.Coin, wallet.GetCoins(), false);
    }

    private static AddGoodData CreateLine(int goods, int count)
    {
        var line = AddGoodData.Announce(goods, count);
        // The wallet counts the gift already, so it is taken off again for the counter to start
        // from: 150 coins with 50 found start at 100, and never below 0.
        return line with { beforeValue = Math.Max(line.beforeValue - count, 0) };
    }

    private void Confirm()
    {
        // A second click would start another FlyAway and hand the same gifts to the bar twice.
        if (!isLeaving)
        {
            isLeaving = true;
            StartRoutine(FlyAway());
        }
    }

    private IEnumerator<Wait> FlyAway()
    {
        foreach (var (picture, line) in gifts)
        {
            picture.Parent!.Find("AwardNumText").SetActive(false);
            bar.Receive(picture, line);
            yield return Wait.Seconds(TimeBetweenGifts);
        }

        // While the last of it is counted, there is nothing left to look at.
        yield return Wait.Until(() => bar.HasAll);
        Node.Find("Panel").GetOrAdd<UiGroup>().FadeTo(0, .2f);
        yield return Wait.Until(() => bar.IsStill);
        CloseWith(true);
    }
}
