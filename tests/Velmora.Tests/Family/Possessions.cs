using System.Globalization;
using System.Text.Json;

namespace Velmora.Tests.Family;

/// <summary>What somebody has won, bought and been sent, as a saved game has it.</summary>
internal sealed class Possessions
{
    /// <summary>Each thing that is won has a number of its own among the goods, from here on.</summary>
    public const int FirstDeed = 100_000;

    public const string Product = "velmora.coins6";

    private const int CoinsOfProduct = 54_000;

    private readonly List<string> faults = [];
    private readonly Dictionary<int, int> letters = [];

    private Possessions()
    {
    }

    public static Possessions None { get; } = new();

    /// <summary>Won things by their numbers, purchases by those of the store, and letters by the goods that only they bring.</summary>
    public HashSet<string> All { get; } = [];

    /// <summary>How often each letter has come, by its goods. Each of somebody's accounts may have got it.</summary>
    public IReadOnlyDictionary<int, int> Letters => letters;

    /// <summary>What is there more or less often than it should be.</summary>
    public IReadOnlyList<string> Faults => faults;

    public static Possessions Read(string game)
    {
        var found = new Possessions();
        using var document = JsonDocument.Parse(game);
        var wallet = document.RootElement.GetProperty("StorageTessalyCommonProtect");
        foreach (var goods in wallet.GetProperty("goods").EnumerateObject())
        {
            int id = int.Parse(goods.Name, CultureInfo.InvariantCulture), count = goods.Value.GetInt32();
            if (id >= FirstDeed)
            {
                found.Add($"won {id}", count);
            }
            else if (FamilyServer.Letters.Values.Contains(id))
            {
                found.letters[id] = count / FamilyServer.Gift;
            }
        }

        // Those that he has asked for are his, too, though the answer is still on its way.
        var asked = document.RootElement.GetProperty("StorageDeco").GetProperty("commonData").GetProperty("mailClaims").EnumerateArray()
            .SelectMany(static claim => claim.GetProperty("goods").EnumerateObject().Select(static goods => int.Parse(goods.Name, CultureInfo.InvariantCulture)));
        foreach (var letter in found.letters.SelectMany(static letter => Enumerable.Repeat(letter.Key, letter.Value)).Concat(asked).CountBy(static letter => letter))
        {
            found.All.UnionWith(Enumerable.Range(1, letter.Value).Select(number => $"letter {letter.Key} ({number})"));
        }

        string[] purchases = [.. document.RootElement.GetProperty("StorageCommon").GetProperty("deliveredPurchases").EnumerateArray().Select(static one => one.GetString()!)];
        foreach (var purchase in purchases.CountBy(static one => one))
        {
            found.Add("bought " + purchase.Key, purchase.Value);
        }

        int paid = wallet.GetProperty("coin").GetInt32() / CoinsOfProduct;
        if (paid != purchases.Length)
        {
            found.faults.Add($"{purchases.Length} purchases have brought the coins of {paid}");
        }

        return found;
    }

    private void Add(string thing, int count)
    {
        All.Add(thing);
        if (count != 1)
        {
            faults.Add($"'{thing}' is there {count} times");
        }
    }
}
