/*
 * Checks helpers that keep small data: preferences, lists of resource versions in XML, and plain
 * text files and folders. What one object or class has written is mostly read back by another, so
 * the checks see what was stored and not what was remembered. The files lie below the data folder
 * of a windowless game.
 */
using Ostrel.Preferences;
using Ostrel.Windowless;
using Velmora.Spare;

namespace Velmora.Tests.Spare;

public sealed class ToolFileTests : IDisposable
{
    private readonly WindowlessGame game = new();

    private string Folder => Path.Combine(game.Host.DataFolder, "tools");

    public void Dispose() => game.Dispose();

    [Fact]
    public void PreferencesHaveTheSameNamesInBothDoors()
    {
        CacheUtil.SaveString("text", "sofa");
        CacheUtil.SaveInt("number", 7);
        // Goes in through the other door: CacheUtil must find this share, just as PreferenceStore
        // must find the two values above.
        PreferenceStore.Set("share", .5f);

        Assert.Equal(("sofa", 7), (PreferenceStore.GetText("text"), PreferenceStore.GetInt("number")));
        Assert.Equal((.5f, 3), (CacheUtil.GetFloat("share", 0), CacheUtil.GetInt("missing", 3)));
        Assert.True(CacheUtil.HasKey("text") && !CacheUtil.HasKey("missing"));
    }

    [Fact]
    public void AListKeepsTheVersionOfEachResourceOnce()
    {
        string file = Path.Combine(Folder, "versions.xml");
        var list = new XmlHelper(file);
        XmlHelper.CreateChild(list.RootNode, "data:old", ("resName", "sofa"), ("chapterID", "1002"), ("id", "7"));
        // The entry made above has no version yet and receives one, instead of a second entry
        // being added. The lamp is new and is appended, and the third call only changes the sofa
        // again.
        list.ModifyResVersion("sofa", "1");
        list.ModifyResVersion("lamp", "2");
        list.ModifyResVersion("sofa", "3");

        var read = new XmlHelper(file);
        // The "data:old" from above has become plain "data".
        Assert.Equal(["data sofa 3", "data lamp 2"], read.GetAllItem().Select(item => $"{item.Name} {item.Attribute("resName")!.Value} {item.Attribute("version")!.Value}"));
        Assert.Equal("sofa", Assert.Single(read.GetListByID(1002)).Attribute("resName")!.Value);
        // An id that is not in the list gives null.
        Assert.Equal(("3", null), (read.GetData(7, "version"), read.GetData(8, "version")));
    }

    /// <summary>Such a file may come from outside.</summary>
    [Theory]
    [InlineData("<root><data")]
    [InlineData("""<!DOCTYPE root [<!ENTITY secret SYSTEM "/etc/hostname">]><root><data resName="&secret;"/></root>""")]
    public void ABadListIsEmptyAndReadsNoOtherFiles(string text)
    {
        string file = Path.Combine(Folder, "versions.xml");
        AssetUtil.SaveTextToPersistent(file, text);
        // One text breaks off, the other names a system file in an entity. Either way the list is
        // empty and one error is logged, with no exception.
        Assert.Empty(new XmlHelper(file).GetAllItem());
        Assert.Single(game.Host.Errors);
    }

    [Fact]
    public void AFolderIsCopiedWithoutTheToolsOwnFiles()
    {
        AssetUtil.SaveTextToPersistent(Path.Combine(Folder, "a/level.txt"), "new");
        AssetUtil.SaveTextToPersistent(Path.Combine(Folder, "a/deep/er.txt"), "deep");
        AssetUtil.SaveTextToPersistent(Path.Combine(Folder, "a/notes.lab"), "");
        AssetUtil.SaveTextToPersistent(Path.Combine(Folder, "b/level.txt"), "old");
        Assert.True(AssetUtil.CopyFiles(Path.Combine(Folder, "a"), Path.Combine(Folder, "b")));
        // The level file already in b is overwritten, the inner folder comes along, and the .lab
        // file stays behind.
        Assert.Equal(("new", "deep", null), (Read("b/level.txt"), Read("b/deep/er.txt"), Read("b/notes.lab")));
        Assert.False(AssetUtil.CopyFiles(Path.Combine(Folder, "c"), Path.Combine(Folder, "b")));

        AssetUtil.ExportLog("one", "../../outside");
        AssetUtil.ExportLog("two", "outside");
        // The folders in the first name are dropped, so both entries end up in the same log, one
        // line each.
        Assert.Equal("one\ntwo\n", AssetUtil.ReadTextFromLocal(Path.Combine(game.Host.DataFolder, "game/log/outside.txt")));
    }

    [Fact]
    public void AShortPathBeginsBesideTheSavedGame()
    {
        // A relative path is resolved against the data folder, and the folder notes is created on
        // the way.
        AssetUtil.SaveTextToPersistent("notes/a.txt", "one");
        AssetUtil.AppendTextToPersistent("notes/a.txt", ", two");
        Assert.Equal(("one, two", null), (AssetUtil.ReadTextFromPersistent("notes/a.txt"), AssetUtil.ReadTextFromPersistent("notes/b.txt")));
        Assert.True(File.Exists(Path.Combine(game.Host.DataFolder, "notes/a.txt")) && AssetUtil.FileExistAtPersistent("notes/a.txt"));
    }

    /// <summary>
    /// Gives null for a missing file, which is how the test of copying sees what was left out.
    /// </summary>
    private string? Read(string name) => AssetUtil.ReadTextFromLocal(Path.Combine(Folder, name));
}
