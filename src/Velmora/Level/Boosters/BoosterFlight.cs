using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Resources;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>How the tools come over the board and do their blow. What they hit is no business of theirs.</summary>
internal static class BoosterFlight
{
    /// <summary>Times the side of a cell.</summary>
    private const float HammerSize = 1.7f;
    private const float LargeSize = 1.5f;

    /// <summary>From the end of the hammer's handle to its middle, in cells.</summary>
    private const float HandleLength = 1.05f;

    private const float LeaveTime = .12f;

    private static float Cell => Project.main.slot_offset;

    /// <summary>Comes from the bar, draws back and strikes; beside the left edge it does so from the other side.</summary>
    public static void SwingHammer(Slot aim, float seconds)
    {
        float side = aim.x - SessionInfo.current.activeArea.position.x < 2 ? -1 : 1;
        var target = aim.Transform.Position;
        if (TryBring("booster-hammer", LevelShow.current.GetBoosterPlace() ?? target) is not { } hammer)
        {
            return;
        }

        var start = hammer.Transform.Position;
        Tweens.Start(hammer, "way", seconds, share =>
        {
            float time = share * seconds;
            float strike = Smooth(.96f, 1.1f, time);
            float turn = 5 + 45 * Smooth(.35f, .9f, time) - 95 * strike * strike;
            var (sin, cos) = MathF.SinCos((45 + turn) / 180 * MathF.PI);
            var place = target + new Vector3(side * (cos * HandleLength - 1.5f), sin * HandleLength - .15f, 0) * Cell;
            float way = Smooth(0, .42f, time);
            float size = 1 + (HammerSize - 1) * way;
            hammer.Transform.Position = Vector3.Lerp(start, place, way) + new Vector3(0, Cell * MathF.Sin(way * MathF.PI), 0);
            hammer.Transform.LocalScale = new Vector3(side * size, size, 1);
            hammer.Transform.LocalAngle = side * turn;
        }, Eases.Linear).Then(() => Dismiss(hammer));
    }

    /// <summary>Stands on the first cell and shoots over all of them.</summary>
    public static void FireCannon(List<Slot> row, float timeToFire, float timeACell)
    {
        var muzzle = row[0].Transform.Position + new Vector3(.2f * Cell, .1f * Cell, 0);
        if (TryBring("booster-cannon", row[0].Transform.Position - new Vector3(.1f * Cell, 0, 0)) is not { } cannon)
        {
            return;
        }

        cannon.Transform.LocalScale = new Vector3(LargeSize);
        cannon.Mover.Play("appear");
        Tweens.Start(cannon, "shot", timeToFire, static _ => { }).Then(() =>
        {
            cannon.Mover.Play("recoil");
            EffectManager.ShowAndPlay(EffectRows.Cannon, new Cue(muzzle));
            Tweens.Start(cannon, "rest", row.Count * timeACell + .1f, static _ => { }).Then(() => Dismiss(cannon));
        });
    }

    /// <summary>Swings in over the first cell, draws up, and falls through all of them.</summary>
    public static void DropAnchor(List<Slot> column, float timeToDrop, float timeACell)
    {
        const float fallTime = .12f;
        var top = column[0].Transform.Position;
        if (TryBring("booster-anchor", top + new Vector3(0, 3 * Cell, 0)) is not { } anchor)
        {
            return;
        }

        // It waits where it is seen, also where the board reaches up to the window's edge.
        float free = (GameCamera.main.Top - top.Y) / Cell - LargeSize / 2;
        float wait = Math.Clamp(free - .5f, 0, 1), peak = Math.Clamp(free, wait, wait + .5f);
        anchor.Transform.LocalScale = new Vector3(LargeSize);
        Tweens.Start(anchor, "way", timeToDrop, share =>
        {
            float time = share * timeToDrop;
            float fall = Math.Clamp((time - timeToDrop + fallTime) / fallTime, 0, 1);
            anchor.Transform.Position = top + new Vector3(0, 3 + (wait - 3) * Smooth(0, .4f, time) + (peak - wait) * Smooth(.5f, .8f, time) - peak * fall * fall, 0) * Cell;
            anchor.Transform.LocalAngle = 10 * MathF.Sin(time * 9) * (1 - share);
        }, Eases.Linear).Then(() =>
        {
            EffectManager.ShowAndPlay(EffectRows.Anchor, new Cue(top) { Angle = 270 });
            float way = top.Y - column[^1].Transform.Position.Y;
            Tweens.Start(anchor, "way", MathF.Max(way / Cell, 1) * timeACell, share => anchor.Transform.Position = top - new Vector3(0, way * share, 0), Eases.Linear).Then(() =>
            {
                EffectManager.Show(EffectRows.Hammer, new Cue(anchor.Transform.Position));
                Tweens.Start(anchor, "rest", .2f, static _ => { }).Then(() => Dismiss(anchor));
            });
        });
    }

    /// <summary>Falls from above, hops once more and turns over; then it is gone, and what it does begins.</summary>
    public static void ThrowBomb(Slot aim, float seconds)
    {
        const float fallTime = .42f;
        var target = aim.Transform.Position;
        if (TryBring("big-bomb", target + new Vector3(0, 4 * Cell, 0)) is not { } bomb)
        {
            return;
        }

        Tweens.Start(bomb, "way", seconds, share =>
        {
            float time = share * seconds;
            float fall = MathF.Min(time / fallTime, 1);
            float hop = Math.Clamp((time - fallTime) / (seconds - fallTime), 0, 1);
            bomb.Transform.Position = target + new Vector3(0, 4 * (1 - fall * fall) + 2.2f * hop * (1 - hop), 0) * Cell;
            bomb.Transform.LocalAngle = 360 * hop;
            bomb.Transform.LocalScale = new Vector3(LargeSize + .4f * hop);
        }, Eases.Linear).Then(bomb.Node.Destroy);
    }

    /// <summary>Null where nobody looks on.</summary>
    [Living]
    private static Carried? TryBring(string picture, Vector3 place)
    {
        EffectManager.PlaySound("booster_comes");
        return EffectManager.main != null && AssetLoaderUtils.GetSprite(AssetLoaderUtils.goods_prefix, picture) is { } sprite ? Carried.Create(sprite, place) : null;
    }

    private static void Dismiss(Carried tool) => tool.Transform.ScaleTo(0, LeaveTime, Eases.In).Then(tool.Node.Destroy);

    private static float Smooth(float from, float to, float time)
    {
        float t = Math.Clamp((time - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
