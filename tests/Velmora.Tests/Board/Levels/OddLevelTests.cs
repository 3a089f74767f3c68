/*
 * Builds a level with oddities that DesignCheck reports as mistakes but not as faults, and proves
 * that it can be played all the same. The design is made inside the function handed to BoardGame
 * and kept in a variable outside it, so that the checks can read it afterwards. One tap then makes
 * room in two columns, and the pieces that arrive show that the odd settings still work.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;

namespace Velmora.Tests.Board.Levels;

public class OddLevelTests
{
    /// <summary>Balloons alone fall into one column, a duck comes from above the drop area, a cell lies outside, and a goal knows a colour too many.</summary>
    [Fact]
    public void What_nobody_can_have_meant_is_played()
    {
        var design = new LevelDesign();
        using var board = new BoardGame(() =>
        {
            design = Designs.Draw("RRGB GBGB BGBG GBGB");
            design.colorCount = 4;
            var balloon = Designs.CreatePiece("BalloonChip");
            design.generatorExtension = new GeneratorExtension(balloon.elementId);
            // With all colours at 0, the balloon is the only thing left to draw.
            design.generatorGroups.Add(new GeneratorGroup
            {
                keys = [.. ItemColorUtils.physiscalColors.Take(4)],
                values = [0, 0, 0, 0],
                ExtGroup = new EleInnerWeightGroup(balloon.elementId) { ExtWeight = 1 },
            });
            design.slots.Find(static slot => slot.position == new int2(0, 3))!.GetSlotContent("Generator")!["generatorGroupsIndex"].Int = 1;
            // This one cell causes two of the four mistakes: it lies outside, and as the highest
            // of column 2 it leaves the generator below the top.
            design.slots.Add(new SlotSettings(2, 6) { chip = Designs.CreatePiece("SimpleChip") });
            design.dropSlots.Add(new SlotSettings(1, 5) { chip = Designs.CreatePiece("IngredientChip") });
            design.goals[0]["count_5"].ItemColor = ItemColor.Orange;
            return design;
        });
        Assert.Empty(DesignCheck.FindFaults(design));
        Assert.Equal(
            ["slots: (2, 6) lies outside", "dropSlots: (1, 5) lies outside", "the generator of column 2 isn't on its top cell", "ColorCollectionGoal asks for Orange, which the level doesn't have"],
            DesignCheck.FindMistakes(design));
        BoardGame.Rule.Tap(Slot.all[new int2(0, 3)]);
        board.Settle();
        Assert.Equal(("BalloonChip", "IngredientChip"), (Slot.all[new int2(0, 3)].chip!.Node.Name, Slot.all[new int2(1, 3)].chip!.Node.Name));
        Assert.Empty(board.Game.Host.Errors);
    }
}
