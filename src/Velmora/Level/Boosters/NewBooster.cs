using System.Globalization;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.Economy.Wallet;

namespace Velmora.Level.Boosters;

/// <summary>Some levels bring the player a booster that he hasn't had before.</summary>
public static class NewBooster
{
    private const int FirstPackage = 1003;
    private const int LastPackage = 1006;

    /// <summary>Presents the booster of a level that has just been reached; it is over at once if there is none.</summary>
    public static Showing Present(int level)
    {
        var package = TableManager.Instance.GetTable<TableMShop>().FirstOrDefault(package => package.id is >= FirstPackage and <= LastPackage
            && StoreManager.Instance.GetTableGoods(int.Parse(package.itemID, CultureInfo.InvariantCulture))?.UnlockLevel == level);
        return package == null ? Showing.Over() : PopWindowBuilder.Pop(PopName.GameGiveBoosterPanel, package.id);
    }
}
