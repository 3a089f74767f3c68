/*
 * Checks the level files on disk: WorldLoader numbers worlds and levels and lists their files,
 * while LevelEditorAssistant makes, saves and loads the designs. The tests write through these two
 * and read the numbers and IDs back.
 */
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.ClientCore.Geometry;
using Velmora.Spare;

namespace Velmora.Tests.Spare;

/// <summary>The files of the level designers.</summary>
public sealed class EditorStoreTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewLevelNeverTakesThePlaceOfAnother()
    {
        Assert.Equal((1, 2), (WorldLoader.CreateWorld(), WorldLoader.CreateWorld()));
        WorldLoader.CreateLevel(2, 1, "one");
        WorldLoader.CreateLevel(2, 3, "three");
        // Without a number a level takes the lowest free one: 1 and 3 are in use, so these two
        // become 2 and 4.
        WorldLoader.CreateLevel(2);
        WorldLoader.CreateLevel(2);
        Assert.Equal(["one", "", "three", ""], Enumerable.Range(1, 4).Select(level => WorldLoader.GetWorldLevel(2, level)));

        Assert.Null(WorldLoader.GetWorldLevel(7, 1));
        Assert.Equal("Error: World folder does not exist", Assert.Single(game.Host.Errors));
    }

    [Fact]
    public void SavedDesignsAreFoundAmongFilesOfOtherKinds()
    {
        var designer = new Scenode("Designer").Add<LevelEditorAssistant>();
        foreach (int id in new[] { 7, 8 })
        {
            var design = LevelEditorAssistant.NewLevelDesign();
            design.ID = id;
            Assert.Equal(81, design.slots.Count);
            Assert.NotNull(LevelEditorAssistant.NewSlotSettings(design, new int2(3, 3), newSlot: false));
            // With newSlot false nothing is created, so a cell without drop settings gives null.
            Assert.Null(LevelEditorAssistant.NewDropSlotSettings(design, int2.zero, newSlot: false));
            design.WriteData();
        }

        WorldLoader.CreateLevel(1);

        // The list of files also has entries with ID 0; LoadAllLeveDesign returns only the real
        // designs.
        Assert.Equal([7, 8, 0, 0], WorldLoader.getAllLevelFileInfo().Select(item => item.ID));
        Assert.Equal([7, 8], LevelEditorAssistant.LoadAllLeveDesign().Select(design => design.ID));
        Assert.Equal(8, WorldLoader.fromLevelFile(WorldLoader.allLevelFileInfos[8]).ID);

        designer.LoadLeveDesign(7);
        designer.LoadLeveDesign(8);
        // Loading 7 again must not add it a second time, and the missing 9 gives null and adds
        // nothing.
        designer.LoadLeveDesign(7);
        Assert.Null(designer.LoadLeveDesign(9));
        Assert.Equal([7, 8], designer.levelDesigns.Select(design => design.ID));
    }
}
