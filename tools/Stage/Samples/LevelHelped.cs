/*
 * Gives the player a win streak of level 3 and three kinds of boosters, then starts the first
 * level with them.
 */
using Velmora.Economy.Wallet;
using Velmora.Events.WinStreak;
using Velmora.Level.Loading;
using Velmora.Level.Rules;

namespace Stage.Samples;

/// <summary>The first level with everything that can lie on the board before the first move.</summary>
public sealed class LevelHelped : Sample
{
    public override string About => "a level that begins with the player's boosters and the gifts of his streak";

    protected override void OnCreate()
    {
        WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = true;
        WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = 3;
        foreach (var (goods, booster) in new[] { (GoodsId.Rocket, "AddHorvGrayBombBooster"), (GoodsId.Bomb, "AddGrayBombBooster"), (GoodsId.ColourBomb, "AddDisoBombBooster") })
        {
            // A booster needs both steps: a count in the player's goods, and an entry in
            // FrontBoosters that names it for the level.
            MUserInfoManager.Instance.SetGoodsCount(goods, 3);
            LevelHelper.Instance.FrontBoosters[goods] = booster;
        }

        LevelsManager.Instance.StartLevel(1);
    }
}
