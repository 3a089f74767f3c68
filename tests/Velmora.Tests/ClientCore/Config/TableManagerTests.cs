using Ostrel.Windowless;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.Tests.ClientCore.Resources;

namespace Velmora.Tests.ClientCore.Config;

public sealed class TableManagerTests : IDisposable
{
    private readonly ShippedContent content = new();
    private readonly Dictionary<string, string> tables = [];
    private readonly WindowlessGame game;

    public TableManagerTests()
    {
        game = new WindowlessGame(content.Folder);
        Write("npc", """[{"id":3,"NPC_Name":"Greta"},{"id":3,"NPC_Name":"Later"},{"id":4}]""");
        TableManager.Instance.InitLocation("configs/");
    }

    public void Dispose()
    {
        game.Dispose();
        content.Dispose();
    }

    [Theory]
    [InlineData("""[{"id":7,"price":"12","name":null,"unknown":[1,{}],"des":5}]""")]
    [InlineData("""{"note":"x","v":[{"des":"5","price":12,"id":7}]}""")]
    public void BothFormsOfATableGiveTheSameRows(string json)
    {
        var row = Assert.Single(TableManager.DeSerialize<TableMShop>(json));
        Assert.Equal((7, 12, "5", "", ""), (row.id, row.price, row.des, row.name, row.use_des));
    }

    [Theory]
    [InlineData("""[{"id":1}""")]
    [InlineData("""[{"id":"one"}]""")]
    [InlineData("""[{"id":{}}]""")]
    [InlineData(""" {"v":[]}""")]
    [InlineData("""[] []""")]
    [InlineData("")]
    [InlineData(null)]
    public void ABrokenOrMissingTableIsEmptyAndLogged(string? json)
    {
        if (json != null)
        {
            Write("goods", json);
        }

        Assert.Empty(TableManager.Instance.GetTable<TableGoods>());
        Assert.Null(TableManager.Instance.GetTableByID<TableGoods>(1));
        Assert.Contains("TableGoods", Assert.Single(game.Host.Errors));
    }

    [Fact]
    public void RowsAreFoundByIdAndReadOnce()
    {
        var tables = TableManager.Instance;
        Assert.Equal("Greta", tables.GetTableByID<TableNPC>(3)!.NPC_Name);
        Assert.Null(tables.GetTableByID<TableNPC>(5));
        Assert.Same(tables.GetTable<TableNPC>()[2], tables.GetTableByID<TableNPC>(4));

        Write("npc", """[{"id":5}]""");
        Assert.Null(tables.GetTableByID<TableNPC>(5));
        tables.Forget();
        Assert.NotNull(tables.GetTableByID<TableNPC>(5));
    }

    [Fact]
    public void ADevelopersTablesTakeThePlaceOfAllOthers()
    {
        var tables = TableManager.Instance;
        Assert.Equal(3, tables.GetTable<TableNPC>().Count);
        string folder = Directory.CreateDirectory(Path.Combine(game.Host.DataFolder, "TestConfig")).FullName;
        File.WriteAllText(Path.Combine(folder, "mshop_b.json"), """[{"id":1}]""");
        game.Frame();
#if DEBUG
        Assert.Single(tables.GetTable<TableMShop_B>());
        Assert.Empty(tables.GetTable<TableNPC>());
        File.WriteAllText(Path.Combine(folder, "mshop_b.json"), """[{"id":1},{"id":2}]""");
        Assert.NotNull(tables.GetTableByID<TableMShop_B>(2));
#else
        Assert.Empty(tables.GetTable<TableMShop_B>());
#endif
    }

    /// <summary>Packs the tables anew, as after a change in the content.</summary>
    private void Write(string name, string text)
    {
        tables[name] = text;
        content.Add("configs.ab", [.. tables.Select(table => $"{table.Key}={table.Value}")]);
        ResourcesManager.Instance.Clear();
    }
}
