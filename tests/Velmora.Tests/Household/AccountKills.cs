namespace Velmora.Tests.Household;

/// <summary>
/// Anna connects at her desk or disconnects there, and the power fails on the way. Each state of the disk in which that can leave her is tried: whatever she
/// does next, in the end all is in the game of her account that she has won and bought, once.
/// </summary>
internal sealed class AccountKills
{
    private const double FrameLength = .05;
    private const double LongestWay = 150;
    private const double TimeToUpload = 12;
    private const int First = Possessions.FirstDeed, Second = First + 1;

    /// <summary>Which game she keeps when she is asked; null when she mustn't be.</summary>
    private readonly bool? keepsOnline;

    private readonly List<string> faults = [];

    private AccountKills(bool? keepsOnline) => this.keepsOnline = keepsOnline;

    /// <summary>She leaves a game whose last moments the server hasn't got yet.</summary>
    public static (int Tried, IReadOnlyList<string> Faults) Disconnect()
    {
        var kills = new AccountKills(null);
        return kills.Try(
            desk =>
            {
                kills.Play(desk, First);
                kills.Connect(desk);
                kills.Play(desk, Second);
            },
            static desk => desk.Disconnect(),
            static desk => !desk.IsConnected && !desk.IsBusy,
            purchases: 2,
            [First, Second]);
    }

    /// <summary>She connects for the first time.</summary>
    public static (int Tried, IReadOnlyList<string> Faults) Connect()
    {
        var kills = new AccountKills(null);
        return kills.Try(desk => kills.Play(desk, First), static desk => desk.Connect(), static desk => desk.IsConnected && !desk.IsBusy, purchases: 1, [First]);
    }

    /// <summary>She connects again, has played as a guest meanwhile, and keeps one of the two games.</summary>
    public static (int Tried, IReadOnlyList<string> Faults) ConnectAgain(bool keepsOnline)
    {
        var kills = new AccountKills(keepsOnline);
        return kills.Try(
            desk =>
            {
                kills.Play(desk, First);
                kills.Connect(desk);
                desk.Disconnect();
                kills.Settle(desk);
                kills.Play(desk, Second);
            },
            static desk => desk.Connect(),
            desk => kills.Answer(desk) && desk.IsConnected && !desk.IsBusy,
            purchases: 2,
            keepsOnline ? [First] : [First, Second]);
    }

    private (int Tried, IReadOnlyList<string> Faults) Try(Action<Seat> begin, Action<Seat> act, Func<Seat, bool> isOver, int purchases, int[] deeds)
    {
        DiskHistory history;
        DateTime time;
        using (var desk = new Seat("Anna", "desk", null))
        {
            _ = new FamilyServer(desk.ServerFolder);
            desk.Open();
            Settle(desk);
            begin(desk);
            history = desk.Record();
            act(desk);
            for (double passed = 0; !isOver(desk); passed += FrameLength)
            {
                desk.Pass(FrameLength);
                if (passed > LongestWay)
                {
                    throw new TimeoutException("It doesn't come to an end: " + desk.Obstacle);
                }
            }

            desk.Pass(1);
            time = desk.Time;
        }

        Parallel.For(0, history.States.Count, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(Environment.ProcessorCount / 2, 1) }, number =>
        {
            string fault = GoOn(history.States[number], time, purchases, deeds);
            if (fault.Length > 0)
            {
                lock (faults)
                {
                    faults.Add($"state {number}: {fault}");
                }
            }
        });
        return (history.States.Count, faults);
    }

    /// <returns>What is wrong in the end.</returns>
    private string GoOn(IReadOnlyDictionary<string, byte[]> state, DateTime time, int purchases, int[] deeds)
    {
        using var desk = new Seat("Anna", "desk", null);
        desk.Begin(state, time);
        desk.Open();
        int questions = Settle(desk);
        if (!desk.IsConnected)
        {
            desk.Connect();
            desk.Pass(1);
            questions += Settle(desk);
        }

        desk.Pass(TimeToUpload);
        ulong player = desk.Player;
        string game = desk.Game;
        desk.Close(isKilled: false);
        var (here, online) = (Possessions.Read(game), new FamilyServer(desk.ServerFolder).ReadCopies()[player]);
        string[] expected = [.. deeds.Select(static deed => Possessions.NamesOf(deed)[0])], found = [.. online.All.Where(static thing => thing.StartsWith("won", StringComparison.Ordinal))];
        string[] wrong =
        [
            .. here.Faults.Concat(online.Faults),
            .. expected.Except(found).Select(static thing => thing + " is lost"),
            .. found.Except(expected).Select(static thing => thing + " is from another game"),
            .. here.All.SetEquals(online.All) ? Array.Empty<string>() : ["the server has another game"],
            .. questions > (keepsOnline == null ? 0 : 1) ? ["she is asked without need"] : Array.Empty<string>(),
            .. online.All.Count(static thing => thing.StartsWith("bought", StringComparison.Ordinal)) == purchases ? Array.Empty<string>() : ["a purchase is lost"],
        ];
        return string.Join(", ", wrong);
    }

    private void Play(Seat desk, int deed)
    {
        desk.Win(deed);
        desk.Buy();
        desk.Pass(.5);
        desk.Pay();
        desk.Pass(.5);
        Settle(desk);
        desk.Pass(1.5);
    }

    private void Connect(Seat desk)
    {
        desk.Connect();
        desk.Pass(1);
        Settle(desk);
    }

    /// <summary>Goes home, past all windows.</summary>
    /// <returns>How often she was asked which game to keep.</returns>
    private int Settle(Seat desk)
    {
        int questions = 0;
        for (double passed = 0; passed < LongestWay; passed += .25)
        {
            desk.Pass(.25);
            if (!Answer(desk))
            {
                questions++;
            }
            else if (!desk.GoOn() && desk.IsAtHome && !desk.IsBusy)
            {
                desk.LookForDeliveries();
                desk.Pass(.5);
                return questions;
            }
        }

        throw new TimeoutException("She doesn't get home: " + desk.Obstacle);
    }

    /// <returns>False when she was asked.</returns>
    private bool Answer(Seat desk)
    {
        if (desk.Offered == null)
        {
            return true;
        }

        desk.Choose(keepsOnline ?? true);
        return false;
    }
}
