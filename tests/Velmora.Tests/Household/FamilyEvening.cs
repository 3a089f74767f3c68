using Velmora.AppShell.SceneSwitch;

namespace Velmora.Tests.Household;

/// <summary>
/// Two people with two machines and one server, and an evening that is drawn from a seed: they play here and there, buy, read letters, connect and disconnect,
/// lose the line and the power, and choose between two games when they are asked. Beside the game stands written what each of them has, and what he has given up.
/// </summary>
internal sealed class FamilyEvening : IDisposable
{
    /// <summary>Seconds; what was won no longer ago may be lost with the power.</summary>
    private const double LongestUnsaved = 1.5;

    /// <summary>Seconds that nobody needs to get home.</summary>
    private const double LongestWay = 90;

    private const double Slice = .25;

    /// <summary>Seconds after which the server has what was done.</summary>
    private const double TimeToUpload = 12;

    /// <summary>In the first one the games come together, and in the second nothing is left to be done.</summary>
    private const int Rounds = 2;

    private readonly Random random;
    private readonly Seat[] seats;
    private readonly FamilyServer server;
    private readonly List<string> story = [];
    private readonly List<string> faults = [];
    private readonly Dictionary<Seat, (ulong Player, Possessions Things)> before = [];
    private readonly Dictionary<ulong, Possessions> copies = [];
    private readonly Dictionary<ulong, string> owners = [];

    /// <summary>What people have given up when they chose between two games, or lost with the power.</summary>
    private readonly HashSet<string> givenUp = [];

    private readonly Dictionary<string, (Seat Seat, double Time)> wonAt = [];
    private readonly Dictionary<Seat, string[]> unsaved = [];
    private readonly HashSet<(string Letter, Seat Seat)> readAt = [];

    /// <summary>Where somebody has disconnected, and not connected again.</summary>
    private readonly HashSet<Seat> guests = [];
    private double time;

    public FamilyEvening(int seed)
    {
        random = new Random(seed);
        var first = new Seat("Anna", "desk", null);
        server = new FamilyServer(first.ServerFolder);
        seats = [first, new Seat("Anna", "sofa", first), new Seat("Ben", "desk", first), new Seat("Ben", "sofa", first)];
    }

    /// <summary>What has happened, line by line.</summary>
    public IReadOnlyList<string> Story => story;

    public IReadOnlyList<string> Faults => faults;

    /// <summary>How often somebody had to choose between two games.</summary>
    public int Questions { get; private set; }

    /// <summary>How often only one of the two had moved on.</summary>
    public int NeedlessQuestions { get; private set; }

    public void Play(int steps)
    {
        for (int i = 0; i < steps && faults.Count == 0; i++)
        {
            var seat = seats[random.Next(seats.Length)];
            if (seat.IsOpen)
            {
                DoSomething(seat);
            }
            else
            {
                GetHome(seat);
            }

            Check();
        }
    }

    /// <summary>All goes well again, and everybody looks into his game at each machine until nothing new comes any more.</summary>
    public void End()
    {
        foreach (var seat in seats)
        {
            (seat.Line.HasNetwork, seat.Line.LosesReplies, seat.Line.Trouble) = (true, false, null);
            if (seat.IsOpen)
            {
                Close(seat, isKilled: false);
            }
        }

        for (int round = 0; round < Rounds; round++)
        {
            foreach (var seat in seats.TakeWhile(_ => faults.Count == 0))
            {
                GetHome(seat);
                Wait(TimeToUpload);
                Settle(seat);
                Check();
                Close(seat, isKilled: false);
            }
        }

        foreach (var account in before.GroupBy(static seat => seat.Value.Player).Where(_ => faults.Count == 0))
        {
            if (account.DistinctBy(static seat => string.Join(", ", seat.Value.Things.All.Order())).Count() > 1)
            {
                Blame($"{string.Join(" and ", account.Select(static seat => seat.Key.Name))} have different games");
            }
        }
    }

    public void Dispose()
    {
        foreach (var seat in seats.Reverse())
        {
            seat.Dispose();
        }
    }

    private void Tell(string what) => story.Add(FormattableString.Invariant($"{time,7:0.00}  {what}"));

    private void Blame(string what)
    {
        Tell("FAULT: " + what);
        faults.Add(what);
    }

    private void Wait(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += Slice)
        {
            time += Slice;
            foreach (var seat in seats)
            {
                seat.Pass(Slice);
            }
        }
    }

    private void DoSomething(Seat seat)
    {
        switch (random.Next(100))
        {
            case < 30:
                Win(seat);
                Wait(random.Next(3) * Slice);
                break;
            case < 36:
                PlayLevel(seat);
                break;
            case < 38:
                Tell("The house sleeps");
                Array.ForEach(seats, static one => one.Sleep(TimeSpan.FromHours(2)));
                break;
            case < 50:
                double seconds = random.Next(1, 60) * Slice;
                seat.SetAway(random.Next(3) == 0);
                Tell($"{seat.Name} looks {(seat.IsAway ? "away" : "on")} for {seconds} s");
                Wait(seconds);
                seat.SetAway(false);
                break;
            case < 56:
                Tell($"{seat.Name} buys");
                seat.Buy();
                Wait(.5);
                seat.Pay();
                Wait(.5);
                break;
            case < 64:
                Tell($"{seat.Name} reads a letter");
                seat.LookForDeliveries();
                Wait(.5);
                seat.ReadLetter();
                Settle(seat);
                readAt.UnionWith(Possessions.Read(seat.Game).All.Except(before[seat].Things.All).Select(letter => (letter, seat)));
                return;
            case < 73:
                Close(seat, isKilled: false);
                return;
            case < 79:
                Close(seat, isKilled: true);
                return;
            case < 86:
                seat.Line.HasNetwork = !seat.Line.HasNetwork;
                Tell($"{seat.Name} is {(seat.Line.HasNetwork ? "online" : "offline")}");
                break;
            case < 89:
                bool wasBad = seat.Line.LosesReplies || seat.Line.Trouble != null;
                (seat.Line.LosesReplies, seat.Line.Trouble) = wasBad ? (false, null) : random.Next(2) == 0 ? (true, null) : (false, new Random(random.Next()));
                Tell($"{seat.Name} {(wasBad ? "has a good line again" : seat.Line.LosesReplies ? "gets no answers" : "has a bad line")}");
                break;
            default:
                ConnectOrDisconnect(seat);
                break;
        }

        Settle(seat);
    }

    private void Win(Seat seat)
    {
        int deed = Possessions.FirstDeed * (seat.Person == "Anna" ? 1 : 2) + wonAt.Count;
        wonAt.Add($"won {deed}", (seat, time));
        Tell($"{seat.Name} wins {deed}");
        seat.Win(deed);
    }

    /// <summary>Whatever happens elsewhere waits until he is at home.</summary>
    private void PlayLevel(Seat seat)
    {
        Tell($"{seat.Name} begins a level");
        seat.GoTo(GameBase.Scenes.Game);
        for (double start = time; !seat.IsInLevel && time < start + LongestWay;)
        {
            Wait(Slice);
        }

        Wait(random.Next(1, 60) * Slice);
        Win(seat);
        Wait(Slice);
        if (seat.IsDisturbed || !seat.IsInLevel)
        {
            Blame($"{seat.Name} is disturbed in his level");
        }

        seat.GoTo(GameBase.Scenes.Home);
        Wait(1);
    }

    private void ConnectOrDisconnect(Seat seat)
    {
        if (!seat.IsConnected)
        {
            Tell($"{seat.Name} connects");
            guests.Remove(seat);
            seat.Connect();
            Wait(1);
        }
        else if (random.Next(3) == 0)
        {
            Tell($"{seat.Name} disconnects");
            seat.Disconnect();
            Wait(1);
            if (!seat.IsConnected)
            {
                guests.Add(seat);
            }
        }
    }

    private void Close(Seat seat, bool isKilled)
    {
        Tell($"{seat.Name} {(isKilled ? "loses the power" : "closes the game")}");
        Note(seat);
        seat.Close(isKilled);
        if (isKilled)
        {
            unsaved[seat] = [.. wonAt.Where(won => won.Value.Seat == seat && won.Value.Time > time - LongestUnsaved).Select(static won => won.Key)];
        }
    }

    private void GetHome(Seat seat)
    {
        Tell($"{seat.Name} opens the game");
        seat.Open();
        Settle(seat);
    }

    /// <summary>Answers whatever is asked, until the player is at home and undisturbed.</summary>
    private void Settle(Seat seat)
    {
        for (double start = time; time < start + LongestWay; Wait(Slice))
        {
            if (seat.Offered is { } offered)
            {
                Choose(seat, offered);
            }
            else if (!seat.GoOn() && seat.IsAtHome)
            {
                seat.LookForDeliveries();
                Wait(Slice);
                return;
            }
        }

        Blame($"{seat.Name} doesn't get home");
    }

    private void Choose(Seat seat, string offered)
    {
        Questions++;
        var (own, online) = (Possessions.Read(seat.Game), Possessions.Read(offered));
        bool isOnline = random.Next(2) == 0;
        string[] onlyHere = [.. own.All.Except(online.All)], onlyThere = [.. online.All.Except(own.All)];
        Tell($"{seat.Name} is asked ({string.Join(", ", onlyHere)} | {string.Join(", ", onlyThere)}) and keeps the {(isOnline ? "online game" : "game of this device")}");

        // Who has read the same letter on both has done something on both.
        bool hasReadTwice = own.All.Intersect(online.All).Any(letter => readAt.Count(read => read.Letter == letter) > 1);
        bool isNewHere = onlyHere.Except(givenUp).Any() || own.Lives < online.Lives, isNewThere = onlyThere.Except(givenUp).Any() || online.Lives < own.Lives;
        if (!hasReadTwice && !(isNewHere && isNewThere))
        {
            NeedlessQuestions++;
            Tell("NEEDLESS");
        }

        // What he has paid for comes along, and so do the letters to this account.
        string letters = $" of {seat.Player}";
        givenUp.UnionWith((isOnline ? onlyHere : onlyThere).Where(thing =>
            !thing.StartsWith("bought", StringComparison.Ordinal) && !thing.EndsWith(letters, StringComparison.Ordinal)));
        seat.Choose(isOnline);
    }

    private void Check()
    {
        foreach (var (player, json) in server.ReadCopies())
        {
            var now = Possessions.Read(json);
            string[] lost = [.. copies.GetValueOrDefault(player, Possessions.None).All.Except(now.All).Except(givenUp)];
            copies[player] = now;
            if (lost.Length > 0)
            {
                Blame($"the online game of {owners.GetValueOrDefault(player)} loses {string.Join(", ", lost)}");
            }
        }

        foreach (var seat in seats.Where(static seat => seat.IsOpen))
        {
            var (last, things) = before.GetValueOrDefault(seat, (0ul, Possessions.None));
            var (player, now) = Note(seat);
            foreach (string fault in now.Faults)
            {
                Blame($"{seat.Name}: {fault}");
            }

            givenUp.UnionWith(unsaved.GetValueOrDefault(seat, []).Except(now.All));
            unsaved.Remove(seat);

            // Who disconnects leaves his game online.
            string[] lost = [.. things.All.Except(now.All).Except(givenUp)];
            if (player != last && !seat.IsConnected && copies.TryGetValue(last, out var left))
            {
                lost = [.. lost.Except(left.All)];
            }

            if (lost.Length > 0)
            {
                Blame($"{seat.Name} loses {string.Join(", ", lost)}");
            }

            if (guests.Contains(seat) && seat.IsConnected)
            {
                Blame($"{seat.Name} is connected again without having asked for it");
            }

            if (now.All.Any(thing => thing.StartsWith(seat.Person == "Anna" ? "won 2" : "won 1", StringComparison.Ordinal)))
            {
                Blame($"{seat.Name} has somebody else's game");
            }

            if (seat.Errors.FirstOrDefault(static line => line.Contains("Exception", StringComparison.Ordinal)) is { } error)
            {
                Blame($"{seat.Name}: {error}");
            }
        }
    }

    private (ulong Player, Possessions Things) Note(Seat seat)
    {
        ulong player = seat.Player;
        if (player != 0)
        {
            owners[player] = seat.Person;
        }

        return before[seat] = (player, Possessions.Read(seat.Game));
    }
}
