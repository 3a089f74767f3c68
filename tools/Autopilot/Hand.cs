/*
 * Decides frame by frame whether and where to tap, in the manner of the given player. Hasty and
 * lavish players tap at random moments, while the others wait until the board has been at rest for
 * some frames and a move exists. Of those, the automatic one leaves the choice to the rule, and
 * the rest get theirs from FindTap. The count of restful frames is kept between calls of Play.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;
using Velmora.Level.Boosters;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;

namespace Autopilot;

/// <summary>Taps on the board as its player would.</summary>
internal sealed class Hand(Player player)
{
    /// <summary>How likely the hasty player taps in a frame.</summary>
    private const float Haste = .1f;

    /// <summary>How many taps of the casual player follow no thought.</summary>
    private const float Distraction = .25f;

    /// <summary>For so many frames nothing must have moved until the others do.</summary>
    private const int Calm = 6;

    private static readonly string[] Boosters =
    [
        nameof(GloveBooster), nameof(Cannon), nameof(Anchor), nameof(BombBooster),
        nameof(TornadoBooster), nameof(FireworkBooster), nameof(ExtraMovesBooster),
    ];

    private int calm;

    /// <summary>To be called before every frame.</summary>
    public void Play(MatchClickRule rule)
    {
        if (player == Player.Lavish)
        {
            PlayWithBoosters();
        }

        if (player is Player.Hasty or Player.Lavish)
        {
            // Neither the mode nor falling chips are looked at here, so these taps also land in
            // the middle of a move.
            if (Dice.Value < Haste && Slot.all.Values.GetRandom().Alive() is { } cell)
            {
                rule.Tap(cell);
            }

            return;
        }

        // One restless frame sets the count back to zero. With Calm at 6, the first tap can come
        // in the seventh restful frame.
        calm = rule.GetMode() == PlayingMode.Wait && !rule.matching && IsStill() ? calm + 1 : 0;
        if (calm <= Calm || !rule.IsThereAnySolutions())
        {
            return;
        }

        if (player == Player.Automatic)
        {
            rule.Control();
        }
        else if (FindTap() is { } tap)
        {
            rule.Tap(tap);
        }
    }

    /// <summary>To be called before a level begins: fills the shelves, and takes some along.</summary>
    public static void TakeBoosters()
    {
        foreach (var goods in TableManager.Instance.GetTable<TableGoods>().Where(static goods => goods.Prefab.Length > 0))
        {
            MUserInfoManager.Instance.SetGoodsCount(goods.id, 99);
            // Only goods with ids up to ColourBomb can be taken along, each by its own roll; the
            // others just lie on the shelf.
            if (goods.id <= GoodsId.ColourBomb && Dice.Value < .5f)
            {
                LevelHelper.Instance.FrontBoosters[goods.id] = goods.Prefab;
            }
        }
    }

    private static void PlayWithBoosters()
    {
        if (Dice.Value > Haste)
        {
            return;
        }

        if (BoosterAssistant.main.currentLogic is IMultipleUseBooster booster)
        {
            // This roll follows the one above: with even dice, about 2.5 frames in 100 put the
            // booster away and 7.5 use it on a cell.
            if (Dice.Value < Distraction)
            {
                BoosterAssistant.main.Cancel();
            }
            else if (Slot.all.Values.GetRandom().Alive() is { } cell)
            {
                booster.OnClick(cell);
            }
        }
        else if (BoosterAssistant.CanChoose() && Content.GetPrefab<IBooster>(Boosters.GetRandom()!, ContentType.Booster) is { } template)
        {
            SessionInfo.current.mBooster.Add(template);
        }
    }

    private static bool IsStill()
    {
        // A cell without a chip counts as still.
        foreach (var cell in Slot.allActive.Values)
        {
            if (cell.chip is { falling: true })
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// A casual player who rolls .3 looks for a good tap; at .2 he takes a random group. Null if
    /// there is no group to choose from.
    /// </summary>
    [Living]
    private Slot? FindTap() => player == Player.Best || (player == Player.Casual && Dice.Value > Distraction)
        ? Glance.FindTap()
        : MovesFinder.FindMoves().GetRandom() is { } group ? Groups.GetTapped(group).GetRandom() : null;
}
