/*
 * Tries the developers' table editor on real files, from the copied folder to the saved text. The
 * menu is installed before a test begins; Open then fills the folder, replaces one table, shows
 * the panel and picks that table in the list. After that the tests press buttons by their node
 * paths, read the shown id, and compare the file with the expected text character by character.
 */
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.DebugTools.Menu;
using Velmora.DebugTools.TestTables;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.DebugTools;

public sealed class TestTableTests : IDisposable
{
    /// <summary>
    /// Values that reading and rewriting would spoil: 1.0, 1e3, 0.10 and -0 could lose their
    /// spelling, the long number is beyond a signed 64-bit integer, and a JSON writer may escape
    /// the accent, the tag and the heart.
    /// </summary>
    private const string Table = """[{"id":1,"share":1.0,"far":1e3,"long":12345678901234567890,"name":"道具 é <b> ♥"},{"id":2,"list":[0.10,-0]},{"id":3}]""";

    private readonly WindowGame game = new();

    public TestTableTests() => DeveloperMenu.Install();

    private static Scenode Editor => DebugButtonController.Instance.m_TestConfig.Node;

    private static InputField Row => Editor.Get<InputField>("Sheet/View/Row");

    private string Folder => Path.Combine(game.Game.Host.DataFolder, "TestConfig");

    public void Dispose() => game.Dispose();

    /// <summary>They are copied once, from what the game plays with; deleted, they can be copied anew.</summary>
    [Fact]
    public void ADeveloperGetsACopyOfAllTables()
    {
        TestConfigFolder.CheckTestConfigDir();
        Assert.True(File.Exists(Path.Combine(Folder, "mshop_b.json")));
        string goods = File.ReadAllText(Path.Combine(Folder, "goods.json"));
        // Stands for a developer's edit: if the next check copied again, the goods would be back.
        File.WriteAllText(Path.Combine(Folder, "goods.json"), "[]");
        TestConfigFolder.CheckTestConfigDir();
        Assert.Equal("[]", File.ReadAllText(Path.Combine(Folder, "goods.json")));
        TestConfigFolder.DeleteTestConfigDir();
        TestConfigFolder.CheckTestConfigDir();
        Assert.Equal(goods, File.ReadAllText(Path.Combine(Folder, "goods.json")));
    }

    [Fact]
    public void SavedTablesHoldWhatWasWrittenAndNothingElse()
    {
        Open(Table);
        Click("Actions/Save");
        Assert.Equal(Table, Saved);

        // Paging goes round: from row 1 this button shows 3, and Next leads from there to 1.
        Click("Pages/Last");
        Assert.Equal("3", Shown);
        Click("Pages/Next");
        Assert.Equal("1", Shown);
        // No row has this id, so the jump leaves row 1 on show.
        Editor.Get<InputField>("Actions/IDInput").Text = "4";
        Click("Actions/Jump");
        Assert.Equal("1", Shown);
        Editor.Get<InputField>("Actions/IDInput").Text = "3";
        Click("Actions/Jump");
        Assert.Equal("3", Shown);

        // Broken off in the middle: what can't be parsed must not reach the file.
        Row.Text = "{\"id\": 3, ";
        Click("Actions/Save");
        Assert.Equal(Table, Saved);
        Row.Text = "{\"id\": 30.50}";
        Click("Actions/Save");
        // The blank after the colon goes, but 30.50 keeps its last zero, and the other rows stay
        // as they were.
        Assert.Equal(Table.Replace("{\"id\":3}", "{\"id\":30.50}", StringComparison.Ordinal), Saved);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>Opened a second time, each button still does its work once.</summary>
    [Theory]
    [InlineData("[]")]
    [InlineData("{\"v\":1}")]
    [InlineData("")]
    [InlineData(null)]
    public void WithoutRowsNothingHappens(string? table)
    {
        // With null no file is written or picked, so the buttons are pressed with no table open.
        Open(table);
        foreach (string button in (string[])["Pages/Last", "Pages/Next", "Actions/Jump", "Actions/Save", "Pages/Next"])
        {
            Click(button);
            // Leaves text in the row that is no JSON, so a later Save has something wrong it could
            // write.
            Row.Text = button;
        }

        Assert.Equal(table, table == null ? null : Saved);
        Click("Close");
        Open(Table);
        Click("Pages/Next");
        // A second set of handlers would turn two pages with one click and show 3.
        Assert.Equal("2", Shown);
        Assert.Empty(game.Game.Host.Errors);
    }

    private static string Shown => Editor.Get<Label>("Pages/Current").Text;

    /// <summary>The first one in the list.</summary>
    private string Sample => Path.Combine(Folder, "a.json");

    private string Saved => File.ReadAllText(Sample);

    private static void Click(string button) => Editor.Get<Button>(button).Click();

    private void Open(string? table)
    {
        // Has to come first, as it makes the folder the sample is written to. A folder that is
        // there already is left alone, so a second Open keeps earlier files.
        TestConfigFolder.CheckTestConfigDir();
        if (table != null)
        {
            File.WriteAllText(Sample, table);
        }

        DebugButtonController.Instance.ShowTestConfigPanel();
        game.Game.Frame();
        if (table != null)
        {
            Editor.Get<Button>("Files/Content/ConfigItem").Click();
        }
    }
}
