using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Traits;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Bonus;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Pieces.Specials;

/// <summary>What the pieces that large groups become have in common: they go off when they are destroyed.</summary>
public abstract class SpecialPiece : IChip, IBomb
{
    /// <summary>The coins that it brings in the show after the last goal.</summary>
    protected abstract int BonusCoins { get; }

    public abstract List<Slot>? GetExplodeScope();

    public abstract IEnumerator<Wait> Destroying();

    public void Explode() => slot?.HitAndScore();

    protected void PayBonus()
    {
        if (BonusCoins > 0 && SessionInfo.current.rule.GetMode() == PlayingMode.Bonus)
        {
            LevelHelper.Instance.LevelClearReward += BonusCoins;
            EventManager.Fire(EventManagerType.LevelBonusStep);
            BonusCoin.Fly(this);
        }
    }
}
