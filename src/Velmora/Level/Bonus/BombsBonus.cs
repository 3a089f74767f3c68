using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Pieces.Specials;

namespace Velmora.Level.Bonus;

/// <summary>
/// Every move that is left becomes a special piece, then all special pieces go off from the top. A player who has seen enough
/// gets the coins at once.
/// </summary>
public sealed class BombsBonus : CompleteBonus
{
    private const float TimeBetweenPieces = .2f;
    private const float PauseTime = .5f;
    private const float EndTime = 1.5f;

    /// <summary>What the moves that are left become, by the coins that it brings: one for a rocket, two for a bomb.</summary>
    private readonly Queue<int> pieces = [];

    /// <summary>How many stars are still in the air.</summary>
    private int flying;

    private static LevelRule rule => SessionInfo.current.rule;

    public override void Initialize() => Project.onSpecialWorks.Add(Pay);

    public override void OnKill() => Project.onSpecialWorks.Remove(Pay);

    public override void PayAhead()
    {
        for (int moves = SessionInfo.current.GetMovesCount(); moves > 0; moves--)
        {
            pieces.Enqueue(Dice.Value < .5f ? 1 : 2);
        }

        // Where the last move has left gaps, tiles have fallen until the show begins.
        int cells = Slot.allActive.Values.Count(static cell => cell.GetCurrentContent() is null || cell.plainTile is not null);
        int coins = pieces.Take(cells).Sum() + FindPowerups().Sum(static bomb => bomb is SpecialPiece special ? special.BonusCoins : 0);
        Own(LevelHelper.Instance.LevelClearReward + coins);
    }

    public override bool IsComplete() => SessionInfo.current.OutOfLimit() && FindPowerups().Count == 0;

    public override IEnumerator<Wait> Logic()
    {
        yield return Wait.For(PlacePieces());
        yield return Wait.Until(() => flying == 0);
        if (!rule.isSkip && FindPowerups().Count > 0)
        {
            LevelShow.current.ShowBonusReady();
        }

        yield return Wait.For(Pause(PauseTime));
        while (!rule.isSkip && FindTopPowerups() is { } next)
        {
            next.Explode();
            EffectManager.PlaySound(EffectRows.BonusPiece);
            yield return Wait.Seconds(TimeBetweenPieces);
        }

        if (!rule.isSkip)
        {
            yield return Wait.Until(() => rule.isSkip || ISlotContent.gravityLockers.Count == 0);
            LevelShow.current.ShowBonusOver();
            yield return Wait.For(Pause(EndTime));
        }

        if (rule.isSkip)
        {
            CalculateAwardCoin();
            yield return Wait.Frame;
        }
    }

    private static List<IBomb> FindPowerups() => GetAll<IBomb>(static bomb => bomb is ISlotContent { isActiveContent: true, destroying: false });

    /// <summary>The highest one, and of those in a row the one furthest left.</summary>
    [Living]
    private static IBomb? FindTopPowerups() => FindPowerups().MinBy(static bomb => ((ISlotContent)bomb).slot is { } cell ? (-cell.y, cell.x) : default);

    /// <summary>Waits, unless the player has seen enough.</summary>
    private static IEnumerator<Wait> Pause(float seconds)
    {
        double end = Ostrel.Timing.Clock.Now + seconds;
        yield return Wait.Until(() => rule.isSkip || Ostrel.Timing.Clock.Now >= end);
    }

    private IEnumerator<Wait> PlacePieces()
    {
        var cells = Slot.allActive.Values.Where(static cell => cell.plainTile is { destroying: false }).ToList();
        cells = cells.GetRandom(pieces.Count);
        yield return Wait.Seconds(TimeBetweenPieces);
        foreach (var cell in Slot.DisruptTheOrder(cells))
        {
            if (rule.isSkip)
            {
                yield break;
            }

            SessionInfo.current.BurnMove();
            flying++;
            int coins = pieces.Dequeue();
            BonusStar.Fly(cell, () => Place(cell, coins));
            yield return Wait.Seconds(TimeBetweenPieces);
        }
    }

    private void Place(Slot cell, int coins)
    {
        flying--;
        EffectManager.Show(EffectRows.BonusPiece, new Cue(cell.Node));
        EffectManager.PlaySound(EffectRows.BonusStar);
        ISlotContent? piece = coins == 1
            ? FieldAssistant.main.Add<HorVCrossGrayBomb>(cell, ItemColor.Unknown)
            : FieldAssistant.main.Add<GrayBomb>(cell, ItemColor.Unknown);
        piece.Alive()?.animator?.Play("Add");
    }

    /// <summary>Each special piece that goes off in the show brings coins.</summary>
    private static void Pay(ISlotContent piece)
    {
        if (SessionInfo.current.isBonus && piece is SpecialPiece { BonusCoins: > 0 and var coins })
        {
            Grant(coins);
            BonusCoin.Fly(piece);
        }
    }

    /// <summary>The player sees them come.</summary>
    private static void Grant(int coins)
    {
        LevelHelper.Instance.LevelClearReward += coins;
        Own(LevelHelper.Instance.LevelClearReward);
        EventManager.Fire(EventManagerType.LevelBonusStep);
    }

    /// <summary>Gives the player what he doesn't have yet of the level's coins. What the bonus comes to is reported at the end of the level.</summary>
    private static void Own(int coins)
    {
        var (helper, wallet) = (LevelHelper.Instance, MUserInfoManager.Instance);
        if (coins > helper.OwnedReward)
        {
            wallet.SetGoodsCount(GoodsId.Coin, wallet.GetCoins() + coins - helper.OwnedReward);
            helper.OwnedReward = coins;
        }
    }

    /// <summary>Pays for what the player doesn't want to see.</summary>
    private void CalculateAwardCoin()
    {
        int coins = pieces.Sum();
        foreach (var bomb in FindPowerups())
        {
            coins += bomb is HorVCrossGrayBomb ? 1 : 2;
        }

        Grant(coins);
    }
}
