using Ostrel.Routines;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Decoration.Story;

/// <summary>
/// Gives what a finished chapter brings, and shows it line by line; then it flies to the player's counters. The answer is true when the
/// player goes on. It is opened with the chapter, and gives nothing that is not due.
/// </summary>
public sealed class GameRoomFinishPanelController : PopWindow<int>
{
    private const float TimeBetweenLines = .8f;
    private const float TimeBetweenFlights = .3f;

    private PublicTitleBar bar = null!;
    private RewardRows rows = null!;
    private Button continueButton = null!;

    /// <summary>Only the button leads on, and everything flies to its counter.</summary>
    public override bool OnBack() => true;

    protected override void Initialize()
    {
        isPlayDefaultOpenAudio = false;
        bar = Node.Get<PublicTitleBar>("content_TopContainer");
        rows = new RewardRows(Node.Find("content1/AwardContainer"), bar);
        continueButton = Node.Get<Button>("content1/ContinueButton/GreenImage");
        continueButton.Clicked.Add(() => StartRoutine(FlyAway()));
        Node.Get<Button>("content1/BtnShare").Clicked.Add(() => RoomSharing.Share(Data, "reward"));
    }

    /// <summary>The music returns below the fanfare, so that the player may look as long as he likes.</summary>
    protected override void Show()
    {
        TessalyCommon.Instance.m_Music.StopAllMusic();
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.Match_LEVEL_SUCCEED_ID);
        TessalyCommon.Instance.m_Music.PlayMusic(TessalyCommonConst.Decoration_BGM_ID);
        var chapter = TableManager.Instance.GetTableByID<TableMainTask>(Data);
        var rewards = GoodsList.ReadPairs($"{chapter?.Task_Rewards_1}|{chapter?.Task_Rewards_2}|{chapter?.Task_Rewards_3}")
            .Where(static reward => reward is { Count: > 0, Goods: GoodsId.Coin or GoodsId.Cash or GoodsId.InfiniteLife });
        AddGoodData[] prizes = [.. rewards.Select(static reward => AddGoodData.Announce(reward.Goods, reward.Count))];
        if (ChapterReward.Due == Data)
        {
            var reason = new TessalyPosData { m_Pos = TessalyPos.CompleteChapaterGot, m_Params = [Global.GetRoomIdFromChapterID(Data)] };
            ChapterReward.Pay(() => Array.ForEach(prizes, prize => MUserInfoManager.Instance.AddGoods(prize.type, prize.addValue, reason, true)));
        }

        bar.Show(prizes);
        continueButton.IsInteractable = false;
        StartRoutine(ShowLines(prizes));
    }

    private IEnumerator<Wait> ShowLines(AddGoodData[] prizes)
    {
        try
        {
            yield return Wait.For(rows.ShowAward(prizes, TimeBetweenLines));
            yield return Wait.Seconds(TimeBetweenLines / 2);
        }
        finally
        {
            continueButton.IsInteractable = true;
        }
    }

    /// <summary>Nothing else leads out, so this does, whatever goes wrong.</summary>
    private IEnumerator<Wait> FlyAway()
    {
        continueButton.IsInteractable = false;
        try
        {
            bar.Node.SetActive(true);
            yield return Wait.For(rows.FlyAway(TimeBetweenFlights));
        }
        finally
        {
            CloseWith(true);
        }
    }
}
