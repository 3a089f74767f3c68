using Ostrel.Animation;
using Ostrel.Effects;
using Velmora.Board.Contents;
using Velmora.Board.Effects;

namespace Velmora.Level.Display;

/// <summary>After the last firework all pieces hop away, in a wave from the lower left.</summary>
internal static class BoardExit
{
    private const float DelayACell = .04f;

    /// <summary>Shortly before its movement ends a piece is no longer seen.</summary>
    private const float TimeToLeave = .26f;

    public static void Begin()
    {
        EffectManager.PlaySound("board_leaves");
        foreach (var piece in ILiveContent.GetAll<ISlotContent>(static piece => piece.slot != null && piece.animator != null))
        {
            float delay = (piece.slot!.x + piece.slot.y) * DelayACell;
            piece.animator!.Play("Leave", 1, delay);
            Tweens.Start(piece, "leave", delay + TimeToLeave, static _ => { }).Then(() =>
            {
                EffectManager.Show("tile-leaves", new Cue(piece.middle, EffectManager.GetLook(piece)?.WithoutPiece) { Scale = piece.size });
                piece.Node.SetActive(false);
            });
        }
    }
}
