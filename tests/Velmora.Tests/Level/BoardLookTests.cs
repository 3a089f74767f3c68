/*
 * Checks the visible state of board pieces while frames run: one test follows a single tile
 * through its burst, the other taps at random and inspects the whole board once it rests. Both
 * drive a LevelGame frame by frame and read the scene nodes directly.
 */
using System.Numerics;
using Autopilot;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Rules;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

/// <summary>What the player sees of pieces, apart from effects.</summary>
public class BoardLookTests
{
    /// <summary>It still trembles from its landing when the tap comes.</summary>
    [Fact]
    public void A_tile_that_has_burst_is_not_seen_again()
    {
        using var level = new LevelGame(static () => Designs.Draw("RRGB GBGB BGBG GBGB"));
        var tile = Slot.all[new int2(0, 3)].chip!;
        tile.animator!.Play("Landing");
        level.Press(new int2(0, 3));
        // The condition doubles as the check: it looks at the tile again each time it is asked,
        // until the tile is gone.
        level.Game.RunUntil(() =>
        {
            Assert.False(tile.willbeDestroyed && tile.IconRenderer!.IsEnabled);
            return !tile.IsAlive();
        });
    }

    /// <summary>Taps come at any moment for a while. What lies still then must stand straight, in full size and colour.</summary>
    [Fact]
    public void Nothing_is_left_askew_or_faint_on_a_board_at_rest() => Parallel.For(0, 12, static seed =>
    {
        using var level = new LevelGame(static () =>
        {
            // A frame taps with a chance of one in eight, so 1200 frames make about 150 taps at
            // most on average, and 500 moves leave ample room.
            var design = Sketches.Make("H . @2 . B . O2|. r% . V . g= .|. . Cr . @1 . .|b'1 . . . . . r+b2|M2 . . B . H .|. . O1 . . . .|. r . . Cg . .");
            (design.movesCount, design.colorCount) = (500, 4);
            return design;
        });
        var chance = new Random(seed);
        for (int frame = 0; frame < 1200; frame++)
        {
            if (chance.Next(8) == 0 && BoardGame.Rule.GetMode() == PlayingMode.Wait)
            {
                // The slot may hold anything, so taps that make no move are part of the mix.
                BoardGame.Rule.Tap(Slot.allActive.Values.ElementAt(chance.Next(Slot.allActive.Count)));
            }

            level.Game.Frame();
        }

        level.Game.RunUntil(static () => BoardGame.IsWaiting);
        level.Game.Run(2);
        foreach (var chip in ILiveContent.GetAll<IChip>())
        {
            Assert.Equal((Vector3.Zero, Vector3.One), (chip.Transform.LocalPosition, chip.Transform.LocalScale));
            // The cosine accepts full turns: 360 degrees passes like 0, while 3 degrees gives
            // .9986 and fails.
            Assert.Equal(1, MathF.Cos(chip.Transform.LocalAngle / 180 * MathF.PI), .001f);
            Assert.All(chip.Node.GetAll<SpriteVisual>(), static picture => Assert.True(
                picture.Alive() is { IsSwitchedOn: true, Alpha: 1, Clip: null, Order: < BoardOrders.Flying }));
        }
    });
}
