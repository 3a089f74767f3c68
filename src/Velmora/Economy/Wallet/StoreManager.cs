using Velmora.ClientCore.Config;
using Velmora.ClientCore.Singletons;

namespace Velmora.Economy.Wallet;

/// <summary>Rows of the tables that many ask for.</summary>
public sealed class StoreManager : CommonSingleton<StoreManager>
{
    public TableGoods? GetTableGoods(int storeId) => TableManager.Instance.GetTableByID<TableGoods>(storeId);

    /// <summary>The settings in force.</summary>
    public TableGame? getLastGameConfig() => TableManager.Instance.GetTable<TableGame>().LastOrDefault();

    public TableMatchElement? GetMatchElementById(int id) => TableManager.Instance.GetTableByID<TableMatchElement>(id);

    /// <summary>The first element whose pieces are made from that template.</summary>
    public TableMatchElement? GetMatchElementByPrefab(string prefabName) =>
        TableManager.Instance.GetTable<TableMatchElement>().FirstOrDefault(element => element.prefabName == prefabName);
}
