using Ostrel.Routines;
using Velmora.AppShell.Positions;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Traits;
using Velmora.ClientCore.GameEvents;
using Velmora.Economy.Wallet;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Level.Boosters;

/// <summary>One of the four below the board: it is paid when it has been aimed, and hits cells.</summary>
public abstract class BarBooster : IMultipleUseBooster
{
    /// <summary>After the last hit nothing falls for so long: the eye has to follow.</summary>
    private const float PauseAfterHits = .12f;

    /// <summary>Paid, but not struck yet.</summary>
    private bool isOwed;

    protected abstract int Goods { get; }

    /// <summary>Special pieces are too good for it.</summary>
    public override bool IsTarget(Slot cell) =>
        cell.GetCurrentContent() is { } content and not IBomb && (content is IDestroyable || cell.color.IsPhysicalColor());

    /// <summary>Called when its work has ended: if a fault has broken that off, the player has his booster again.</summary>
    public void Settle()
    {
        if (isOwed)
        {
            isOwed = false;
            MUserInfoManager.Instance.AddGoods(Goods, 1, TessalyPos.BuyItemAddItem);
            EventManager.Fire(EventManagerType.BoosterFailed);
        }
    }

    /// <summary>Counts its use in the report about the level.</summary>
    protected abstract void Count(BiEventDecoration.Types.MatchLevel report);

    /// <summary>Hits the cells; nothing falls into them meanwhile.</summary>
    /// <param name="aim">The cell that the player has chosen.</param>
    /// <param name="cells">What <see cref="IMultipleUseBooster.GetScope"/> says of it.</param>
    protected abstract IEnumerator<Wait> Strike(Slot aim, List<Slot> cells);

    protected IEnumerator<Wait> HitOneByOne(List<Slot> cells, float timeACell)
    {
        foreach (var cell in cells)
        {
            cell.HitAndScore(HitReason.Booster, this);
            yield return Wait.Seconds(timeACell);
        }
    }

    protected sealed override IEnumerator<Wait> Launch(Slot cell)
    {
        GuideManager.Instance.NextGuide();
        var session = SessionInfo.current;
        Count(session.rule.biEventMatch.MatchLevel);
        MUserInfoManager.Instance.ConsumeGoods(Goods, 1, new TessalyPosData { m_Pos = TessalyPos.UseItemInLevel });
        isOwed = true;
        session.beginGravity = true;
        var cells = GetScope(cell);
        Slot.forceOccupy(nameof(BarBooster), cells);
        try
        {
            yield return Wait.For(Strike(cell, cells));
            isOwed = false;
            RestartConfig.Instance.RecordGameBoosterFunc(Goods);
            yield return Wait.Seconds(PauseAfterHits);
        }
        finally
        {
            Slot.release(nameof(BarBooster));
        }
    }
}
