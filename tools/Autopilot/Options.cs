/*
 * Turns the command line of the autopilot into the choice of games, levels and players. TryRead
 * pairs the words up, fills in what was left out, and checks all of it before it builds the
 * object; a caller that gets null shows Usage instead.
 */
using System.Globalization;

namespace Autopilot;

/// <summary>What to play.</summary>
internal sealed class Options
{
    public const string Usage = """
        Autopilot [--games N] [--levels FIRST-LAST] [--player best,casual,automatic,careless,hasty,lavish]

        Plays levels without a window, on all cores, and tells how often they were won and what went wrong.
        The same number of games always gives the same games. Without a choice all players play every level
        100 times.
        """;

    public int Games { get; private init; } = 100;

    public int First { get; private init; } = 1;

    public int Last { get; private init; } = int.MaxValue;

    public required Player[] Players { get; init; }

    /// <summary>Null when the words make no sense.</summary>
    public static Options? TryRead(string[] args)
    {
        // A last word without a partner becomes its own value, so a lone "--games" fails as a
        // number and gives null.
        var words = args.Chunk(2).ToDictionary(static pair => pair[0], static pair => pair[^1]);
        // "7" has no dash, so first and last are both 7.
        string[] levels = words.GetValueOrDefault("--levels", $"1-{int.MaxValue}").Split('-');
        string[] players = words.TryGetValue("--player", out string? names)
            ? [.. names.Split(',').Select(CultureInfo.InvariantCulture.TextInfo.ToTitleCase)]
            : Enum.GetNames<Player>();
        // The single & runs all three parses even after one fails, which the compiler needs to
        // count the out variables as assigned below.
        bool isRight = int.TryParse(words.GetValueOrDefault("--games", "100"), out int games)
            & int.TryParse(levels[0], out int first)
            & int.TryParse(levels[^1], out int last)
            && Array.TrueForAll(players, static name => Enum.IsDefined(typeof(Player), name))
            && words.Keys.All(static word => word is "--games" or "--levels" or "--player");
        return !isRight ? null : new Options
        {
            Games = games,
            First = first,
            Last = last,
            Players = Array.ConvertAll(players, Enum.Parse<Player>),
        };
    }
}
