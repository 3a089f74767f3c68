namespace Velmora.Tests.Household;

/// <content>Somebody has to choose between two games. He must only be asked when something has been done on both.</content>
internal sealed partial class Ledger
{
    /// <summary>What he has decided against the last time. Another machine may still have it.</summary>
    private readonly Dictionary<ulong, HashSet<string>> declined = [];

    /// <summary>Where a decision in this game isn't known yet. When all that was given up has come along, it can't be seen by what is there.</summary>
    private readonly HashSet<(Seat Seat, ulong Game)> unheard = [];

    /// <summary>Where which letter was read.</summary>
    private readonly HashSet<(string Letter, Seat Seat)> readings = [];

    /// <summary>The same, but for those after which somebody has chosen there. A letter that was read elsewhere, too, is something new on both sides.</summary>
    private readonly HashSet<(string Letter, Seat Seat)> latestReadings = [];

    /// <summary>What only the game here had when somebody kept it. The same letter may have been read elsewhere while he was still choosing: that, too, is something new.</summary>
    private readonly Dictionary<Seat, string[]> keptAlone = [];

    /// <summary>Somebody keeps one of two games.</summary>
    /// <returns>Whether he had to be asked.</returns>
    public bool Choose(Seat seat, Possessions own, Possessions online, bool isOnline)
    {
        ulong game = GameOf(seat), before = last.TryGetValue(seat, out var known) ? known.Game : game;
        NoteDoings(seat, game);
        if (before != game && !seat.IsConnected)
        {
            // He is asked before he has got the copy that a guest begins with.
            origins.TryAdd(game, before);
            Of(allowed, game).UnionWith(online.All);
        }

        // After an old folder is brought back the machine may have somebody else's game.
        bool isOfOther = before != game && accounts.Contains(before);
        bool hadToBeAsked = isOfOther || HasReadTwice(seat, own, online) || HaveBothMovedOn(seat, game, own, online);

        var (chosen, other) = isOnline ? (online, own) : (own, online);

        // An old copy of somebody else's game may lack some of his.
        Of(purchases, game).UnionWith(Of(purchases, before).Where(thing => own.All.Contains(thing) || !Copy(before).All.Contains(thing)).ToArray());
        string[] gone = [.. other.All.Except(chosen.All).Where(thing => !ComesAlong(thing, game))];
        NoteDecision(seat, game, gone);
        keptAlone[seat] = [.. chosen.All.Except(online.All)];
        Of(declined, game).ExceptWith(chosen.All);
        Of(allowed, game).UnionWith(isOnline ? Of(purchases, game) : own.All);
        if (before != game && isOnline)
        {
            Of(givenUp, before).UnionWith(gone.Except(Copy(before).All));
        }

        return hadToBeAsked;
    }

    /// <summary>What was paid for does, and so do the letters to this account.</summary>
    private bool ComesAlong(string thing, ulong game) => Of(purchases, game).Contains(thing) || thing.EndsWith($" of {game}", StringComparison.Ordinal);

    private void NoteDecision(Seat seat, ulong game, string[] gone)
    {
        left.Remove(seat);
        latestReadings.RemoveWhere(read => read.Seat == seat);
        unheard.RemoveWhere(one => one.Game == game);
        if (gone.Length == 0)
        {
            unheard.UnionWith(last.Where(one => one.Key != seat && one.Value.Game == game).Select(one => (one.Key, game)));
        }

        Of(givenUp, game).UnionWith(gone);
        Of(declined, game).UnionWith(gone);
    }

    /// <summary>The decision itself is something new in the game that was kept.</summary>
    private bool HaveBothMovedOn(Seat seat, ulong game, Possessions own, Possessions online) =>
        (IsNewer(own, online, game) || own.All.Except(online.All).Any(letter => latestReadings.Contains((letter, seat)))) && (IsNewer(online, own, game) || unheard.Contains((seat, game)));

    private bool IsNewer(Possessions game, Possessions other, ulong number) => game.Lives < other.Lives
        || game.All.Except(other.All).Except(Of(givenUp, number)).Any() || other.All.Except(game.All).Intersect(Of(declined, number)).Any();

    private bool HasReadTwice(Seat seat, Possessions own, Possessions online) =>
        own.All.Intersect(online.All).Any(letter => readings.Count(read => read.Letter == letter) > 1
            && (latestReadings.Contains((letter, seat)) || keptAlone.GetValueOrDefault(seat, []).Contains(letter)));
}
