namespace Velmora.Tests.Household;

/// <summary>
/// Stands beside the games of the household and knows of each what may be in it, and what must be. A game goes by the number of its player at the server;
/// before the first login by that of the seat.
/// </summary>
internal sealed partial class Ledger(FamilyServer server, IReadOnlyList<Seat> seats, Action<string> blame)
{
    private readonly Dictionary<ulong, Possessions> copies = [];

    /// <summary>What was done in a game, or has come into it by its player's choice.</summary>
    private readonly Dictionary<ulong, HashSet<string>> allowed = [];

    /// <summary>What he has left behind when he chose between two games, or lost with the power.</summary>
    private readonly Dictionary<ulong, HashSet<string>> givenUp = [];

    /// <summary>What is still to be seen of the game that was left there, until that of the account has come.</summary>
    private readonly Dictionary<Seat, HashSet<string>> left = [];

    private readonly Dictionary<Seat, (ulong Game, Possessions Things)> last = [];
    private readonly Dictionary<Seat, (ulong Game, Possessions Things, string[] Losable)> kept = [];
    private readonly Dictionary<Seat, string[]> unsaved = [];

    /// <summary>What was in the games that were left there, each as it was then. A guest goes on with one of them, and not always with the last.</summary>
    private readonly Dictionary<Seat, HashSet<string>> departures = [];

    /// <summary>The games that were there when an old folder took their place. Nobody has left them, so a guest goes on with one as it is by then.</summary>
    private readonly HashSet<(Seat Seat, ulong Game)> replaced = [];

    /// <summary>Where something was paid for.</summary>
    private readonly Dictionary<string, Seat> payments = [];

    /// <summary>Of which other game a game was a copy when it began.</summary>
    private readonly Dictionary<ulong, ulong> origins = [];

    /// <summary>The purchases that belong to a game, and come along when it is given up. In the copy that a guest gets of it they are things like others.</summary>
    private readonly Dictionary<ulong, HashSet<string>> purchases = [];

    /// <summary>The games that somebody has connected. All others are those of guests.</summary>
    private readonly HashSet<ulong> accounts = [];

    private readonly HashSet<Seat> brokenOff = [];

    /// <summary>Whether everybody has seen the latest state of his game.</summary>
    public bool IsSettled => last.Values.All(one => one.Things.All.SetEquals(Copy(one.Game).All));

    /// <summary>Somebody gets something here by his own doing.</summary>
    public void Add(Seat seat, params string[] things)
    {
        // He may have been logged in since the last look.
        Look(seat);
        Of(allowed, last[seat].Game).UnionWith(things);
    }

    /// <summary>Looks at the seats that are open, and at the server's copies.</summary>
    public void Check()
    {
        foreach (var seat in seats.Where(static seat => seat.IsOpen))
        {
            Look(seat);
        }

        foreach (var (game, now) in server.ReadCopies())
        {
            var before = copies.GetValueOrDefault(game, Possessions.None);
            Compare("the online game", game, before, now);

            // What was paid for, and the gifts of a letter that were still on their way, may come along after all.
            string[] gifts = [.. now.All.Except(before.All).Where(static thing => thing.StartsWith("letter", StringComparison.Ordinal) || thing.StartsWith("bought", StringComparison.Ordinal))];
            Of(givenUp, game).ExceptWith(gifts);
            Of(declined, game).ExceptWith(gifts);
            copies[game] = now;
            if (allowed.TryGetValue(game, out var known))
            {
                var things = now.All.Where(static thing => !thing.StartsWith("letter", StringComparison.Ordinal));
                Blame($"the online game ({game}) has from elsewhere", things.Except(known));
            }
        }
    }

    /// <summary>Looks at a seat's game for the last time before it ends.</summary>
    /// <param name="losable">What has not had the time to be saved.</param>
    public void Close(Seat seat, params string[] losable)
    {
        Look(seat);
        unsaved[seat] = losable;
    }

    /// <summary>The present state of a seat's game is kept.</summary>
    public void Keep(Seat seat) => kept[seat] = (last[seat].Game, last[seat].Things, unsaved.GetValueOrDefault(seat, []));

    /// <summary>That has taken the place of a later one: what was nowhere else is gone, as the owner has wanted it.</summary>
    public void Restore(Seat seat)
    {
        var (game, latest) = last[seat];
        Of(givenUp, game).UnionWith(latest.All.Except(Copy(game).All));
        replaced.Add((seat, game));
        last[seat] = (kept[seat].Game, kept[seat].Things);
        unsaved[seat] = kept[seat].Losable;

        // What he has decided against goes again, without a question; but not what may have been done since then.
        var things = kept[seat].Things;
        Of(givenUp, kept[seat].Game).ExceptWith(things.IsApart ? things.All : things.All.Except(Of(declined, kept[seat].Game)));
        foreach (string thing in GetMissing().Where(thing => payments[thing] == seat).ToArray())
        {
            payments.Remove(thing);
        }
    }

    /// <summary>The game ends there while an account is being connected. The server may have done that already: then the player goes on as a guest, without knowing it.</summary>
    public void BreakOff(Seat seat) => brokenOff.Add(seat);

    /// <summary>All is over, and everybody has looked into his game: whoever has paid has got it, and whoever has taken a letter has its gifts.</summary>
    public void Close()
    {
        foreach (string thing in GetMissing())
        {
            blame($"'{thing}' is paid for and in no game");
        }

        foreach (var (game, letter) in server.ReadClaims())
        {
            // What has been asked for in the game of which this one was a copy doesn't come to both.
            string name = $"letter {letter} of ";
            bool isInCopy = copies.GetValueOrDefault(game, Possessions.None).All.Any(thing => thing.StartsWith(name, StringComparison.Ordinal));
            if (!isInCopy && !GetLine(game).Any(one => givenUp.Values.Any(things => things.Contains(name + one)) || copies.Values.Any(copy => copy.All.Contains(name + one))))
            {
                blame($"the gifts of '{letter}' have never come to {game}");
            }
        }

        foreach (var (seat, (game, things)) in last)
        {
            var difference = things.All.ToHashSet();
            difference.SymmetricExceptWith(copies[game].All);
            Blame($"at the end {seat.Name} differs from his game online by", difference);
        }
    }

    private static HashSet<string> Of(Dictionary<ulong, HashSet<string>> all, ulong game) => all.TryGetValue(game, out var known) ? known : all[game] = [];

    /// <summary>The game and all those that it comes from.</summary>
    private IEnumerable<ulong> GetLine(ulong game)
    {
        var line = new HashSet<ulong>();
        while (line.Add(game) && origins.TryGetValue(game, out game))
        {
        }

        return line;
    }

    /// <summary>What is paid for and in no game online.</summary>
    private IEnumerable<string> GetMissing() => payments.Keys.Where(thing => !copies.Values.Any(copy => copy.All.Contains(thing)));

    private ulong GameOf(Seat seat) => GameOf(seat, seat.Player);

    private ulong GameOf(Seat seat, ulong player) => player > 0 ? player : (ulong)seats.Index().First(one => one.Item == seat).Index;

    /// <summary>The server's, as it is now.</summary>
    private Possessions Copy(ulong game) => server.ReadCopies().GetValueOrDefault(game, Possessions.None);

    private void NoteDoings(Seat seat, ulong game)
    {
        // He may have got another game since he has asked for them. Offline the request is still to come.
        ulong before = last.TryGetValue(seat, out var known) ? known.Game : game;
        string[] letters = [.. seat.TakeClaims().SelectMany(letter => new[] { $"letter {letter} of {before}", $"letter {letter} of {game}" })];
        (string, Seat)[] claims = [.. letters.Concat(Possessions.Read(seat.Game).Awaited).Select(letter => (letter, seat))];
        readings.UnionWith(claims);
        latestReadings.UnionWith(claims);
        foreach (var (player, transaction) in seat.TakePaid())
        {
            // The store may tell it to the next one, too.
            if (payments.TryAdd("bought " + transaction, seat))
            {
                // He may have been logged in since the last look.
                ulong paying = before < (ulong)seats.Count ? before : GameOf(seat, player);
                Of(allowed, paying).Add("bought " + transaction);
                Of(purchases, paying).Add("bought " + transaction);
            }
        }
    }

    private void Look(Seat seat)
    {
        var now = Possessions.Read(seat.Game);
        ulong game = GameOf(seat);
        var (before, things) = last.GetValueOrDefault(seat, (game, now));
        Of(givenUp, before).UnionWith(unsaved.Remove(seat, out string[]? losable) ? losable.Except(now.All) : []);
        NoteDoings(seat, game);
        if (before != game)
        {
            // Who leaves a game leaves it online. One in which nothing has been done, or not since it began as a copy of that, goes on as a copy of it.
            var online = Copy(before);
            var known = departures.TryGetValue(seat, out var all) ? all : departures[seat] = [];
            known.UnionWith([.. online.All, .. replaced.Where(one => one.Seat == seat).SelectMany(one => Copy(one.Game).All)]);
            var there = copies.GetValueOrDefault(game, Possessions.None).All;
            bool isAsBefore = there.IsSubsetOf(things.All)
                && (origins.GetValueOrDefault(game) == before || (seat.IsConnected && origins.GetValueOrDefault(before) == game && brokenOff.Remove(seat)));
            if (!allowed.ContainsKey(game) || there.Count == 0 || isAsBefore)
            {
                Of(allowed, game).UnionWith([.. Of(allowed, before), .. seat.IsConnected ? online.All : known]);
                origins[game] = before;
            }

            if (seat.IsConnected)
            {
                // What a guest has paid for is his in the account that he connects, though it may arrive only there. So it is when somebody else is logged in to
                // Facebook by the time that an account has to log in anew.
                string[] own = [.. Of(purchases, before).Where(thing => !accounts.Contains(before) || things.All.Contains(thing) || !online.All.Contains(thing))];
                Of(purchases, game).UnionWith(own);
                Of(allowed, game).UnionWith(own);
            }

            Blame(seat.Name + " loses", things.All.Except(now.All).Except(online.All).Except(Of(givenUp, before)).Except(left.GetValueOrDefault(seat) ?? []));
            things = now;
            left[seat] = [.. now.All.Intersect(online.All)];
        }

        if (seat.IsConnected)
        {
            accounts.Add(game);
        }

        last[seat] = (game, now);
        Compare(seat.Name, game, things, now, left.GetValueOrDefault(seat));
        if (left.TryGetValue(seat, out var remains) && (!remains.IsSubsetOf(now.All) || remains.IsSubsetOf(Copy(game).All)))
        {
            left.Remove(seat);
        }
    }

    private void Compare(string name, ulong game, Possessions before, Possessions now, IEnumerable<string>? losable = null)
    {
        foreach (string fault in now.Faults)
        {
            blame($"{name}: {fault}");
        }

        Blame($"{name} ({game}) loses", before.All.Except(now.All).Except(Of(givenUp, game)).Except(losable ?? []));
    }

    private void Blame(string what, IEnumerable<string> things)
    {
        string all = string.Join(", ", things);
        if (all.Length > 0)
        {
            blame($"{what} {all}");
        }
    }
}
