namespace Velmora.Tests.Household;

/// <summary>
/// Two people with two machines each and one server, and an evening that is drawn from a seed: they play here and there, buy, read letters, connect and
/// disconnect, lose the line and the power, and choose between two games when they are asked. In between comes what is rarer, each <see cref="FamilyAct"/> by
/// an own draw: who leaves one out finds the rest as it was. Beside the games a <see cref="Ledger"/> knows what must be in them.
/// </summary>
internal sealed partial class FamilyEvening : IDisposable
{
    /// <summary>Seconds; what was won no longer ago may be lost with the power.</summary>
    private const double LongestUnsaved = 1.5;

    /// <summary>Seconds that nobody needs to get home.</summary>
    private const double LongestWay = 150;

    /// <summary>Seconds in which a counter at home has to be right.</summary>
    private const double LongestFlight = 5;

    private const double Slice = .25;

    /// <summary>Seconds after which the server has what was done.</summary>
    private const double TimeToUpload = 12;

    /// <summary>In the first one the games come together, and in the second nothing is left to be done.</summary>
    private const int Rounds = 2;

    /// <summary>Somebody may hear only in the second one that his account was never connected.</summary>
    private const int MostRounds = 4;

    private readonly Random random;
    private readonly Seat[] seats;
    private readonly Ledger ledger;
    private readonly FamilyServer server;
    private readonly List<string> story = [];
    private readonly List<string> faults = [];
    private readonly Dictionary<int, (Seat Seat, double Time)> wonAt = [];

    /// <summary>Where somebody has asked for his account, and hasn't got it yet.</summary>
    private readonly HashSet<Seat> connecting = [];

    /// <summary>Where somebody wants to disconnect.</summary>
    private readonly HashSet<Seat> leaving = [];

    /// <summary>Where that has been done, and nobody has connected again.</summary>
    private readonly HashSet<Seat> guests = [];

    /// <summary>The guests' games in which somebody has done something. Without a number: what comes before the first login.</summary>
    private readonly HashSet<(Seat Seat, ulong Player)> guestGames = [];

    /// <summary>What was decided since then on such a game, by the account that was connected.</summary>
    private readonly HashSet<(Seat Seat, ulong Account)> decisions = [];

    /// <summary>Who plays as a guest there, also while an account is connected.</summary>
    private readonly Dictionary<Seat, ulong> guestPlayers = [];

    private double time;

    public FamilyEvening(int seed, FamilyAct acts = FamilyAct.All)
    {
        (random, rare, this.acts) = (new Random(seed), new Random(~seed), acts);
        var first = new Seat("Anna", "desk", null);
        server = new FamilyServer(first.ServerFolder);
        seats = [first, new Seat("Anna", "sofa", first), new Seat("Ben", "desk", first), new Seat("Ben", "sofa", first)];
        ledger = new Ledger(server, seats, Blame);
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
            DoSomethingRare();
        }
    }

    /// <summary>All goes well again, and everybody looks into his game at each machine until nothing new comes any more.</summary>
    public void End()
    {
        foreach (var seat in seats)
        {
            if (seat.IsOpen)
            {
                Close(seat, isKilled: false);
            }

            (seat.Line.HasNetwork, seat.Line.LosesReplies, seat.Line.Trouble, seat.Line.Delay.Luck) = (true, false, null, null);
        }

        for (int round = 0; round < Rounds || (round < MostRounds && faults.Count == 0 && !ledger.IsSettled); round++)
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

        if (faults.Count == 0)
        {
            ledger.Close();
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
                NotePlay(seat);
                seat.Buy();
                Wait(.5);
                seat.Pay();
                Wait(.5);
                break;
            case < 64:
                Tell($"{seat.Name} reads a letter");
                NotePlay(seat);
                seat.LookForDeliveries();
                Wait(.5);
                seat.ReadLetter();
                Settle(seat);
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
        wonAt.Add(deed, (seat, time));
        Tell($"{seat.Name} wins {deed}");
        ledger.Add(seat, Possessions.NamesOf(deed));
        NotePlay(seat);
        seat.Win(deed);
    }

    /// <summary>Whatever happens elsewhere waits until he is at home.</summary>
    private void PlayLevel(Seat seat)
    {
        Tell($"{seat.Name} begins a level");
        seat.BeginLevel();
        for (double start = time; !seat.IsInLevel && time < start + LongestWay;)
        {
            Wait(Slice);
        }

        Win(seat);
        Wait(random.Next(1, 60) * Slice);
        if (seat.IsDisturbed || !seat.IsInLevel)
        {
            Blame($"{seat.Name} is disturbed in his level: {seat.Obstacle}");
        }

        seat.LeaveLevel();
        Wait(1);
    }

    private void ConnectOrDisconnect(Seat seat)
    {
        if (!seat.IsConnected)
        {
            Connect(seat);
            Wait(1);
        }
        else if (random.Next(3) == 0)
        {
            Disconnect(seat);
            Wait(1);
        }
    }

    private void Connect(Seat seat)
    {
        // He may have been logged in since the last look, and leaves that game now.
        Check();
        Tell($"{seat.Name} connects");
        guests.Remove(seat);
        leaving.Remove(seat);
        if (!connecting.Add(seat))
        {
            // The server may have done it already, and its answer got lost.
            ledger.BreakOff(seat);
        }

        seat.Connect();
    }

    private void Disconnect(Seat seat)
    {
        Check();
        Tell($"{seat.Name} disconnects");
        leaving.Add(seat);
        seat.Disconnect();
    }

    private void Close(Seat seat, bool isKilled)
    {
        Tell($"{seat.Name} {(isKilled ? "loses the power" : "closes the game")}");
        NoteGuest(seat);
        if (connecting.Remove(seat) && !seat.IsConnected)
        {
            ledger.BreakOff(seat);
        }

        var unsaved = wonAt.Where(won => isKilled && won.Value.Seat == seat && won.Value.Time > time - LongestUnsaved);
        ledger.Close(seat, [.. unsaved.SelectMany(static won => Possessions.NamesOf(won.Key))]);
        seat.Close(isKilled);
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
                if (pondering?.Seat == seat)
                {
                    PlayElsewhere();
                    start = time;
                }
                else
                {
                    Choose(seat, offered);
                }
            }
            else if (!seat.GoOn() && seat.IsAtHome && !seat.IsBusy)
            {
                seat.LookForDeliveries();
                Wait(Slice);
                LookAround(seat);
                return;
            }
        }

        Blame($"{seat.Name} doesn't get home: {seat.Obstacle}");
    }

    /// <summary>What flies to its counter takes a moment.</summary>
    private void LookAround(Seat seat)
    {
        for (double start = time; seat.Illusion != null; Wait(Slice))
        {
            if (time > start + LongestFlight)
            {
                Blame($"{seat.Name} {seat.Illusion}");
                return;
            }
        }
    }

    private void Choose(Seat seat, string offered)
    {
        Questions++;
        var (own, online) = (Possessions.Read(seat.Game), Possessions.Read(offered));
        bool isOnline = random.Next(2) == 0;
        string[] onlyHere = [.. own.All.Except(online.All)], onlyThere = [.. online.All.Except(own.All)];
        Tell($"{seat.Name} is asked ({string.Join(", ", onlyHere)} | {string.Join(", ", onlyThere)}) and keeps the {(isOnline ? "online game" : "game of this device")}");
        bool isGuestGame = guestGames.Overlaps([(seat, guestPlayers.GetValueOrDefault(seat)), (seat, 0)]) && decisions.Add((seat, seat.Player));
        if (!ledger.Choose(seat, own, online, isOnline) && !isGuestGame && offered != offeredBefore)
        {
            NeedlessQuestions++;
            Tell("NEEDLESS");
        }

        seat.Choose(isOnline);
    }

    private void NotePlay(Seat seat)
    {
        if (!seat.IsConnected || seat.WaitsForAccountGame)
        {
            guestGames.Add((seat, seat.IsConnected ? guestPlayers.GetValueOrDefault(seat) : seat.Player));
            decisions.RemoveWhere(one => one.Seat == seat);
        }
    }

    private void NoteGuest(Seat seat)
    {
        if (!seat.IsConnected && leaving.Remove(seat))
        {
            guests.Add(seat);
        }
        else if (seat.IsConnected && guests.Contains(seat))
        {
            Blame($"{seat.Name} is connected again without having asked for it");
        }
    }

    private void Check()
    {
        ledger.Check();
        foreach (var seat in seats.Where(static seat => seat.IsOpen))
        {
            NoteGuest(seat);
            if (seat.IsConnected)
            {
                // Now it is the account's.
                connecting.Remove(seat);
                guestGames.ExceptWith([(seat, 0), (seat, seat.Player)]);
            }
            else if (seat.Player > 0)
            {
                guestPlayers[seat] = seat.Player;
                if (guestGames.Remove((seat, 0)))
                {
                    guestGames.Add((seat, seat.Player));
                }
            }

            if (seat.Errors.FirstOrDefault(static line => line.Contains("Exception", StringComparison.Ordinal)) is { } error)
            {
                Blame($"{seat.Name}: {error}");
            }
        }
    }
}
