using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>After the last firework all pieces hop away, in a wave from the lower left, and the ground folds up behind them.</summary>
internal static class BoardExit
{
    private const float DelayACell = .04f;

    /// <summary>Shortly before its movement ends a piece is no longer seen.</summary>
    private const float TimeToLeave = .26f;

    /// <summary>By then the last ones of the largest board leave, and when the ground is gone, the window comes.</summary>
    private const float TimeToStay = .8f;
    private const float TimeToFold = .2f;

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

        if (FieldAssistant.main.sceneFolder is { } field)
        {
            var middle = new Vector3(SessionInfo.current.activeArea.middle * Project.main.slot_offset, 0);
            Tweens.Start(field, "fold", TimeToFold, share =>
            {
                field.Transform.LocalScale = new Vector3(1 - share);
                field.Transform.LocalPosition = middle * share;
            }, Eases.CubicIn).After(TimeToStay);
        }
    }
}
