/*
 * Adds rare events to a simulated evening of several machines and people. One step in three draws
 * an act, a seat and a seed; the act runs if it is switched on and no fault has been found yet,
 * and Check follows it. Update and Restore need the game closed, while most other acts first bring
 * the seat home and settle it afterwards. Ponder leaves a note in pondering, which PlayElsewhere
 * uses up when the question comes.
 */
namespace Velmora.Tests.Household;

/// <content>What happens in few evenings, and costs a player most when it goes wrong.</content>
internal sealed partial class FamilyEvening
{
    /// <summary>One in so many steps is followed by something rare.</summary>
    private const int Rarity = 3;

    /// <summary>
    /// Exactly one set bit leaves out None and All. The draw picks by position, so a new act
    /// changes what the same seed leads to.
    /// </summary>
    private static readonly FamilyAct[] Rare = [.. Enum.GetValues<FamilyAct>().Where(static act => int.PopCount((int)act) == 1)];

    /// <summary>
    /// Decides only which act comes and with what seed. The details come from a Random of the act's
    /// own, so however many draws an act makes, the next steps stay the same.
    /// </summary>
    private readonly Random rare;
    private readonly FamilyAct acts;

    /// <summary>Who leaves the next question open at first, and where he goes on meanwhile.</summary>
    private (Seat Seat, Seat Other, Random Draw)? pondering;

    /// <summary>The game that was offered in that question. Before he answers it, he may have decided the same at the other machine.</summary>
    private string? offeredBefore;

    /// <summary>The draws are made in any case: without one act the others stay.</summary>
    private void DoSomethingRare()
    {
        if (rare.Next(Rarity) == 0)
        {
            var (act, draw) = (Rare[rare.Next(Rare.Length)], new Random(rare.Next()));
            // After a first fault nothing more is added, so the evening's report doesn't go on
            // past it.
            if (acts.HasFlag(act) && faults.Count == 0)
            {
                DoSomethingRare(act, seats[draw.Next(seats.Length)], draw);
                Check();
            }
        }
    }

    private void DoSomethingRare(FamilyAct act, Seat seat, Random draw)
    {
        if (act is FamilyAct.Slow)
        {
            // Switches between the two: a Luck of null means a fast line, so the same act drawn
            // again makes it fast once more.
            seat.Line.Delay.Luck = seat.Line.Delay.Luck == null ? draw : null;
            Tell($"{seat.Name} has a {(seat.Line.Delay.Luck == null ? "fast" : "slow")} line");
            return;
        }

        if (act is FamilyAct.Update or FamilyAct.Restore)
        {
            // Release and data folder are changed only while the game is closed.
            if (seat.IsOpen)
            {
                Close(seat, isKilled: false);
            }

            if (act is FamilyAct.Update)
            {
                seat.Update();
                Tell($"{seat.Name} gets the next release");
            }
            else if (seat.HasStarted)
            {
                Restore(seat, draw);
            }

            return;
        }

        if (!seat.IsOpen)
        {
            GetHome(seat);

            // He may connect at once, and then nobody would know what he had as a guest.
            Check();
        }

        // Slow, Update and Restore have returned above, so the default is left for Renew. A new
        // act without a case would end up there, too.
        switch (act)
        {
            case FamilyAct.Lend:
                Lend(seat, draw);
                break;
            case FamilyAct.Haste:
                GetSomething(seat, draw);
                Hurry(seat, draw);
                break;
            case FamilyAct.Forget:
                Tell("The server forgets all logins");
                seat.Line.Forget(onlyLogins: true);
                Hurry(seat, draw);
                break;
            case FamilyAct.Ponder:
                Ponder(seat, draw);
                break;
            case FamilyAct.BreakOff:
                if (BecomeGuest(seat))
                {
                    Tell($"{seat.Name} wants to connect, and breaks off at Facebook");
                    seat.BreakOff();
                    Wait(draw.Next(1, 8) * Slice);
                }

                break;
            default:
                Tell("The house sleeps");
                // All the machines sleep, not only the one that was drawn, so their clocks stay
                // together.
                Array.ForEach(seats, static one => one.Sleep(TimeSpan.FromHours(2)));
                Hurry(seat, draw);
                break;
        }

        // Hurry may have closed the game, and then there is nothing to settle.
        if (seat.IsOpen)
        {
            Settle(seat);
        }
    }

    /// <summary>
    /// The caller has closed the game. False from KeepOrRestore means that a copy was only put
    /// aside; otherwise the folder is an older one now, and the ledger must hear of either.
    /// </summary>
    private void Restore(Seat seat, Random draw)
    {
        if (!seat.KeepOrRestore())
        {
            Tell($"{seat.Name} keeps a copy of the data folder");
            ledger.Keep(seat);
            return;
        }

        Tell($"{seat.Name} brings back the data folder");
        ledger.Restore(seat);
        guests.Remove(seat);
        // Online in one case out of three. Mostly he plays up to three wins offline, so that the
        // old game goes its own way before the server sees it.
        seat.Line.HasNetwork = draw.Next(3) == 0;
        Tell($"{seat.Name} is {(seat.Line.HasNetwork ? "online" : "offline")}");
        GetHome(seat);
        for (int wins = draw.Next(4); wins > 0; wins--)
        {
            Win(seat);
            Wait(1);
        }
    }

    /// <returns>Whether nobody is connected there now.</returns>
    private bool BecomeGuest(Seat seat)
    {
        // Disconnecting can fail, so the result is read from the seat again at the end instead of
        // being taken for granted.
        if (seat.IsConnected)
        {
            Disconnect(seat);
            Wait(1);
            Settle(seat);
            Check();
        }

        return !seat.IsConnected;
    }

    private void Lend(Seat seat, Random draw)
    {
        if (!BecomeGuest(seat))
        {
            return;
        }

        // The person changes only once nobody is connected, so neither goes on in the other's
        // account.
        seat.Person = seat.Person == "Anna" ? "Ben" : "Anna";
        Tell($"{seat.Name} goes on");
        for (int wins = draw.Next(3); wins > 0; wins--)
        {
            Win(seat);
            Wait(draw.Next(4) * Slice);
        }

        if (draw.Next(2) == 0)
        {
            Connect(seat);
        }
    }

    /// <summary>Somebody plays on both of his machines while one is offline. When that is online again, he has to choose there.</summary>
    private void Ponder(Seat seat, Random draw)
    {
        // Takes two machines of the same person; without a second one the act does nothing.
        if (Array.Find(seats, one => one != seat && one.Person == seat.Person) is not { } other)
        {
            return;
        }

        // The other machine comes first and stays online, then the seat connects, goes offline and
        // wins, too. Both games have then moved on separately, which is what leads to the
        // question.
        foreach (var one in (Seat[])[other, seat])
        {
            if (!one.IsOpen)
            {
                GetHome(one);
            }

            if (!one.IsConnected)
            {
                Connect(one);
                Wait(1);
                Settle(one);
            }

            one.Line.HasNetwork = one == other;
            Win(one);
            Wait(draw.Next(2) * TimeToUpload);
        }

        // Must be set before the seat is online again, because the question can come at any moment
        // after that.
        pondering = (seat, other, draw);
        // He meets the question either at the start of the game or in the middle of playing.
        if (draw.Next(2) == 0)
        {
            Close(seat, isKilled: false);
            seat.Line.HasNetwork = true;
            GetHome(seat);
        }
        else
        {
            seat.Line.HasNetwork = true;
            Wait(TimeToUpload);
            Settle(seat);
        }

        // If no question came, a later one must not be mistaken for this.
        pondering = null;
    }

    /// <summary>
    /// Needs pondering to be set. It is cleared before anything else happens, so a question at the
    /// other machine doesn't lead back here.
    /// </summary>
    private void PlayElsewhere()
    {
        var (seat, other, draw) = pondering!.Value;
        (pondering, offeredBefore) = (null, seat.Offered);
        Tell($"{seat.Name} is asked, and looks at the other machine first");
        if (!other.IsOpen)
        {
            GetHome(other);
        }

        GetSomething(other, draw);
        Wait(draw.Next(4) * TimeToUpload);
        Settle(other);
        if (draw.Next(2) == 0)
        {
            Close(other, isKilled: false);
        }

        Check();
    }

    private void GetSomething(Seat seat, Random draw)
    {
        switch (draw.Next(3))
        {
            case 0:
                Win(seat);
                break;
            case 1:
                Tell($"{seat.Name} buys");
                // The play is noted before the purchase, as it is before the letter below, so the
                // ledger knows of it even if the answer is lost.
                NotePlay(seat);
                seat.Buy();
                Wait(Slice);
                seat.Pay();
                break;
            default:
                Tell($"{seat.Name} reads a letter");
                NotePlay(seat);
                seat.LookForDeliveries();
                Wait(Slice);
                seat.ReadLetter();
                seat.GoOn();
                break;
        }
    }

    /// <summary>Connects, disconnects or is gone as soon as nothing covers the screen, whatever is still on its way.</summary>
    private void Hurry(Seat seat, Random draw)
    {
        // Gives up after LongestWay, so a screen that stays covered can't hold up the evening for
        // ever.
        for (double start = time; seat.IsBusy && time < start + LongestWay;)
        {
            Wait(Slice);
        }

        // Four of six draws connect or disconnect, and then two of twelve close the game as well;
        // the other two of six close it right away. That makes 1/3 + 2/3 · 1/6 = 4/9 of the
        // evenings' hurries end with a closed game.
        int choice = draw.Next(6);
        if (choice < 4)
        {
            if (seat.IsConnected)
            {
                Disconnect(seat);
            }
            else
            {
                Connect(seat);
            }

            Wait(draw.Next(8) * Slice);
            choice = draw.Next(12);
        }

        if (choice is 4 or 5)
        {
            // A 5 kills the game, a 4 closes it in the ordinary way.
            Close(seat, isKilled: choice == 5);
        }
    }
}
