using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.ClientCore.Resources;
using Velmora.Level.Rules;

namespace Velmora.Level.Bonus;

/// <summary>A coin that springs out of a special piece and flies to the counter of coins.</summary>
internal static class BonusCoin
{
    private const float FlightTime = .5f;

    /// <summary>How far it springs up first, in world units.</summary>
    private const float Leap = 1;

    /// <param name="piece">The special piece, still in its place.</param>
    public static void Fly(ISlotContent piece)
    {
        if (EffectManager.main == null || LevelShow.current.GetCoinsPlace() == null || AssetLoaderUtils.GetSprite(AssetLoaderUtils.publictexture_prefix, "coin") is not { } picture)
        {
            return;
        }

        EffectManager.Show(EffectRows.BonusCoin, new Cue(piece.Node));
        var coin = Carried.Create(picture, piece.Transform.Position);
        coin.Mover.Play("coin-turns");
        coin.Transform.FlyAfter(coin.Transform.Position + new Vector3(0, Leap, 0), LevelShow.current.GetCoinsPlace, FlightTime, Eases.In).Then(() =>
        {
            LevelShow.current.ShowCoin();
            coin.Node.Destroy();
        });
    }
}
