using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Effects;
using Velmora.Level.Rules;

namespace Velmora.Level.Bonus;

/// <summary>A star that flies from the counter of moves to a cell.</summary>
internal static class BonusStar
{
    private const float FlightTime = .32f;

    /// <param name="cell">Where it lands.</param>
    /// <param name="onLand">Called then; at once where nobody looks on.</param>
    public static void Fly(Slot cell, Action onLand)
    {
        if (EffectManager.main == null || LevelShow.current.GetMovesPlace() is not { } start)
        {
            onLand();
            return;
        }

        var star = new Scenode("Star", EffectManager.main.Node);
        star.Transform.Position = start;
        EffectManager.Show(EffectRows.BonusStar, new Cue(star));
        var end = cell.Transform.Position;
        var bend = (start + end) / 2 + new Vector3(.8f, .4f, 0);
        star.Transform.FlyAlong([bend, end], FlightTime, Eases.In).Then(() =>
        {
            star.Destroy();
            onLand();
        });
    }
}
