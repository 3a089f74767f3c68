/*
 * Checks the settings that a level extension keeps for single cells. The first test follows them
 * from one LevelExtensionInfo through XML into another and by Setup to the slots of a board; the
 * second fixes the rules of the indexer.
 */
using System.Xml.Linq;
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.ClientCore.Geometry;
using Velmora.Spare;
using Velmora.Tests.Board;

namespace Velmora.Tests.Spare;

public class ExtensionTests
{
    [Fact]
    public void Pieces_fall_to_the_sides_that_their_cells_name()
    {
        using var board = new BoardGame(() => Designs.Create());
        var extension = new Scenode("Extension").Add<AntiGravitation>();
        var written = new LevelExtensionInfo(extension);
        var cell = written[new int2(2, 2), createIfNeeded: true]!;
        cell["Left"].Bool = cell["Bottom"].Bool = true;
        var xml = new XElement("level");
        written.Serialize(xml);

        var read = new LevelExtensionInfo(extension);
        // Parsed anew from text, so that nothing but what was written can reach the second info.
        extension.Deserialize(XElement.Parse(xml.ToString()), read);
        extension.Setup(read);
        var sides = Slot.all[new int2(2, 2)].falling;
        Assert.Equal([(Side.Left, Slot.all[new int2(1, 2)]), (Side.Bottom, Slot.all[new int2(2, 1)])], sides.Select(side => (side.Key, side.Value!)));
        Assert.Empty(Slot.all[new int2(3, 3)].falling);
    }

    [Fact]
    public void A_cell_has_one_set_of_settings()
    {
        using var board = new BoardGame(static () => Designs.Create());
        var cell = new int2(1, 1);
        SlotExtension first = new(cell), second = new(cell), other = new(int2.zero);
        var info = new LevelExtensionInfo(new Scenode("Extension").Add<AntiGravitation>());
        // AddRange goes past the indexer and lets in two sets for the same cell; the first one
        // counts, and the second is gone from the list afterwards.
        info.slotParameters.AddRange([first, second, other]);
        Assert.Same(first, info[cell, false]);
        Assert.Equal([first, other], info);

        info[cell, false] = second;
        // The extension names another cell than the index, so the assignment changes nothing.
        info[int2.zero, false] = new SlotExtension(cell);
        Assert.Equal([other, second], info);

        info[cell, false] = null;
        Assert.Null(info[cell, false]);
        // Only reading with true creates a set again, and it goes to the end.
        Assert.Equal([other, info[cell, true]], info);
    }
}
