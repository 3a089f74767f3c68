using System.Globalization;
using System.Text.Json;

namespace Velmora.Tests.Household;

/// <summary>What somebody has won, bought and been sent, as a saved game has it.</summary>
internal sealed class Possessions
{
    /// <summary>Each thing that is won has a number of its own among the goods, from here on.</summary>
    public const int FirstDeed = 100_000;

    public const string Product = "velmora.coins6";

    private const int CoinsOfProduct = 54_000;

    private readonly List<string> faults = [];

    private Possessions()
    {
    }

    public static Possessions None { get; } = new();

    /// <summary>Won things by their numbers, purchases by those of the store, and letters by their names and the accounts that got them.</summary>
    public HashSet<string> All { get; } = [];

    /// <summary>Those of the letters whose gifts are still on their way.</summary>
    public HashSet<string> Awaited { get; } = [];

    /// <summary>Who has begun a level has one less.</summary>
    public int Lives { get; private init; }

    /// <summary>Whether something was done there before the server had answered. Nobody can tell that from what was done in another such run.</summary>
    public bool IsApart { get; private init; }

    /// <summary>What is there more or less often than it should be.</summary>
    public IReadOnlyList<string> Faults => faults;

    /// <summary>Under which names a won thing stands in a game; the second one only where the next release has noted it.</summary>
    public static string[] NamesOf(int deed) => [FormattableString.Invariant($"won {deed}"), FormattableString.Invariant($"novelty {deed}")];

    public static Possessions Read(string game)
    {
        using var document = JsonDocument.Parse(game);
        var wallet = document.RootElement.GetProperty("StorageTessalyCommonProtect");
        var goods = wallet.GetProperty("goods").EnumerateObject().ToDictionary(
            static one => int.Parse(one.Name, CultureInfo.InvariantCulture), static one => one.Value.GetInt32());
        var notes = document.RootElement.GetProperty("StorageDeco").GetProperty("commonData");

        var found = new Possessions
        {
            Lives = wallet.GetProperty("life").GetInt32(),
            IsApart = document.RootElement.GetProperty("StorageCommon").GetProperty("played").EnumerateObject().Any(static machine => machine.Name.EndsWith('?')),
        };
        foreach (var (id, count) in goods.Where(static one => one.Key >= FirstDeed))
        {
            found.Add($"won {id}", count);
        }

        string[] purchases = [.. document.RootElement.GetProperty("StorageCommon").GetProperty("deliveredPurchases").EnumerateArray().Select(static one => "bought " + one.GetString())];
        found.AddAll(purchases, wallet.GetProperty("coin").GetInt32() / CoinsOfProduct);
        foreach (var letters in notes.GetProperty("receivedMails").EnumerateArray().ToLookup(GetGift))
        {
            found.AddAll([.. letters.Select(GetName)], goods.GetValueOrDefault(letters.Key) / FamilyServer.Gift);
        }

        if (document.RootElement.TryGetProperty(nameof(StorageNextRelease), out var next))
        {
            found.All.UnionWith(next.GetProperty("novelties").EnumerateObject().Select(static one => "novelty " + one.Name));
        }

        // Those that he has asked for are his, too, though the answer is still on its way.
        found.Awaited.UnionWith(notes.GetProperty("mailClaims").EnumerateArray().Select(GetName));
        found.All.UnionWith(found.Awaited);
        return found;
    }

    private static int GetGift(JsonElement letter) => int.Parse(letter.GetProperty("goods").EnumerateObject().Single().Name, CultureInfo.InvariantCulture);

    private static string GetName(JsonElement letter) => $"letter {letter.GetProperty("mailId")} of {letter.GetProperty("playerId")}";

    private void Add(string thing, int count)
    {
        All.Add(thing);
        if (count != 1)
        {
            faults.Add($"'{thing}' is there {count} times");
        }
    }

    /// <param name="things">What is noted.</param>
    /// <param name="count">For how many of them the goods are there.</param>
    private void AddAll(string[] things, int count)
    {
        foreach (var thing in things.CountBy(static one => one))
        {
            Add(thing.Key, thing.Value);
        }

        if (count != things.Length)
        {
            faults.Add($"'{string.Join(", ", things)}' has come {count} times");
        }
    }
}
