/*
 * Names two falling sides for one cell, sends the settings through XML and checks that the
 * extension sets up just those sides on the board.
 */
using System.Xml.Linq;
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Extensions;
using Velmora.ClientCore.Geometry;

namespace Velmora.Tests.Board;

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

        // A second, empty record is filled from the text alone, so whatever Serialize leaves out
        // cannot reach Setup.
        var read = new LevelExtensionInfo(extension);
        extension.Deserialize(XElement.Parse(xml.ToString()), read);
        extension.Setup(read);
        var sides = Slot.all[new int2(2, 2)].falling;
        Assert.Equal([(Side.Left, Slot.all[new int2(1, 2)]), (Side.Bottom, Slot.all[new int2(2, 1)])], sides.Select(side => (side.Key, side.Value!)));
        // A cell that was not named gets no sides.
        Assert.Empty(Slot.all[new int2(3, 3)].falling);
    }
}
