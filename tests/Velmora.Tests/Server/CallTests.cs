/*
 * Sends calls to the server of a Household and checks the replies, error codes and files that come
 * of them. xUnit builds a new instance for each test case, so no case sees another's players or
 * payments. Players come from home.LogIn; Try gives the error code of a call, Get its reply, and
 * home.Ask both. Some tests reach round the server: they write letters.json, settings.json or
 * server.db in home.Folder, and Change runs SQL on the database through a connection of its own.
 */
using Google.Protobuf;
using Microsoft.Data.Sqlite;
using VornixSDK.Network.API.Protocol;
using File = System.IO.File;

namespace Velmora.Tests.Server;

/// <summary>What the server answers to players who are logged in, and what it refuses.</summary>
public sealed class CallTests : IDisposable
{
    private readonly Household home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void WhatIsPaidOnceIsHonouredOnce()
    {
        var (buyer, other) = (home.LogIn("desk"), home.LogIn("sofa"));
        string first = Prepare(buyer), second = Prepare(buyer), strange = Prepare(other);
        // The purchase number sets the transaction and the start of the receipt; form changes only
        // the receipt's wording, so one purchase can arrive written in several ways.
        CVerifyPayment Pay(string payment, int purchase, string form = "") =>
            new() { PaymentId = payment, TransactionId = $"order {purchase}", Receipt = $"receipt {purchase}{form}" };

        Assert.Equal(ErrorCode.ParameterError, buyer.Try<SVerifyPayment>(new CVerifyPayment { PaymentId = first }));
        Assert.False(buyer.Get<SVerifyPayment>(Pay(first, 1)).Payment.IsDuplicate);
        Assert.True(buyer.Get<SVerifyPayment>(Pay(first, 1)).Payment.IsDuplicate);
        // The transaction is the same though the receipt reads differently, so it still counts as
        // a duplicate.
        Assert.True(buyer.Get<SVerifyPayment>(Pay(first, 1, " as the store writes it later")).Payment.IsDuplicate);
        // First, being paid with purchase 1, takes no purchase 2, and purchase 1 in these wordings
        // pays neither for second nor for the other player's payment.
        Assert.Equal(ErrorCode.PaymentVerifyError, buyer.Try<SVerifyPayment>(Pay(first, 2)));
        Assert.Equal(ErrorCode.PaymentVerifyError, buyer.Try<SVerifyPayment>(Pay(second, 1)));
        Assert.Equal(ErrorCode.PaymentVerifyError, other.Try<SVerifyPayment>(Pay(strange, 1, " in other words")));
        Assert.Equal(ErrorCode.PaymentNotExistsError, other.Try<SVerifyPayment>(Pay(first, 3)));
        Assert.Equal(ErrorCode.PaymentNotExistsError, other.Try<SFulfillPayment>(new CFulfillPayment { PaymentId = first }));

        // The one with a receipt comes last.
        Assert.Equal([second, first], buyer.Get<SListUnfulfilledPayments>(new CListUnfulfilledPayments()).Payments.Select(payment => payment.PaymentId));

        // The buyer under another number, and back again.
        Assert.Equal(ErrorCode.PaymentNotExistsError, other.Try<SVerifyPayment>(Pay(first, 1, " in other words")));
        // The wording decides: the one accepted last moves the payment to the player who sends it,
        // while the one above was only ever part of refused calls.
        Assert.True(other.Get<SVerifyPayment>(Pay(first, 1, " as the store writes it later")).Payment.IsDuplicate);
        Assert.Equal(ErrorCode.PaymentNotExistsError, buyer.Try<SFulfillPayment>(new CFulfillPayment { PaymentId = first }));
        Assert.True(buyer.Get<SVerifyPayment>(Pay(first, 1, " as the store writes it later")).Payment.IsDuplicate);
        for (int time = 0; time < 2; time++)
        {
            buyer.Get<SFulfillPayment>(new CFulfillPayment { PaymentId = first });
        }

        // Once fulfilled, the payment stays with its owner and the purchase is used up; the
        // wording that moved it before now moves nothing.
        Assert.Equal(ErrorCode.PaymentAlreadyFulfilledError, buyer.Try<SVerifyPayment>(Pay(first, 1)));
        Assert.Equal(ErrorCode.PaymentNotExistsError, other.Try<SVerifyPayment>(Pay(first, 1, " as the store writes it later")));
        Assert.Equal(ErrorCode.PaymentVerifyError, buyer.Try<SVerifyPayment>(Pay(second, 1)));
        Assert.Equal(ErrorCode.PaymentVerifyError, other.Try<SVerifyPayment>(Pay(strange, 1, " as the store writes it later")));
        Assert.Single(buyer.Get<SListUnfulfilledPayments>(new CListUnfulfilledPayments()).Payments);
    }

    /// <summary>Whoever can't name the payment any more for which he has paid. What costs more isn't his for that.</summary>
    [Theory]
    [InlineData("coins", ErrorCode.Success)]
    [InlineData("more coins", ErrorCode.PaymentVerifyError)]
    public void AnotherPaymentForTheSameTakesThePlaceOfOneThatIsLost(string product, ErrorCode answer)
    {
        var buyer = home.LogIn("desk");
        var payment = new CVerifyPayment { PaymentId = Prepare(buyer), TransactionId = "order", Receipt = "receipt" };
        string other = Prepare(buyer, product);
        buyer.Get<SVerifyPayment>(payment);
        // The same order and receipt now arrive under the other payment's number, which works for
        // coins against coins but not for the dearer product.
        payment.PaymentId = other;
        Assert.Equal(answer, buyer.Try<SVerifyPayment>(payment));
    }

    [Fact]
    public void ALetterIsForItsOwnerUntilHeHasTakenIt()
    {
        // May ends at the very moment at which June begins, which lets the test check both limits
        // at once.
        File.WriteAllText(Path.Combine(home.Folder, "letters.json"), """
            {
              "toEverybody": { "hello": { "title": "Hello", "message": "" }, "may": { "title": "May", "message": "", "until": "2026-06-01T00:00:00Z", "rewards": { "coin": 5 } },
                               "june": { "title": "June", "message": "", "from": "2026-06-01T00:00:00Z", "popsUp": true } },
              "toOne": { "friend-has-come": { "title": "Thanks", "message": "" } }
            }
            """);
        var (player, other) = (home.LogIn("desk"), home.LogIn("sofa"));
        // The invite code is the inviter's player number, so the letter of thanks goes to player
        // and not to the one who enters it.
        other.Get<SInviteFinished>(new CInviteFinished { InviteCode = $"{player.Login.PlayerId}" });
        string Titles(Visitor visitor) => string.Join(' ', visitor.Get<SListMail>(new CListMail()).Mails.Select(mail => mail.MailInfo.Title));
        Assert.Equal(("Hello May Thanks", "Hello May"), (Titles(player), Titles(other)));

        string thanks = player.Get<SListMail>(new CListMail()).Mails[2].MailId;
        Assert.Equal(ErrorCode.ParameterError, other.Try<SClaimMail>(new CClaimMail { MailId = thanks }));
        for (int time = 0; time < 2; time++)
        {
            Assert.Equal(thanks, player.Get<SClaimMail>(new CClaimMail { MailId = thanks }).MailId);
        }

        home.Time = new DateTime(2026, 6, 1, 0, 0, 0, DateTimeKind.Utc);
        player.Refresh();
        // At the limit itself "until" no longer holds and "from" already does, so May is gone and
        // June is there. Thanks is gone because it was claimed.
        Assert.Equal("Hello June", Titles(player));

        // He has had it on the screen all the time.
        Assert.Equal(ErrorCode.Success, player.Try<SClaimMail>(new CClaimMail { MailId = "may" }));
    }

    [Fact]
    public void TwoDevicesNeverOverwriteEachOther()
    {
        var player = home.LogIn("desk");
        // The second number is the version that the device last saw on the server, which must
        // match the stored one.
        CUpdateProfile Upload(ulong version, ulong before) => new() { Profile = Copy(version), OldVersion = before };
        Assert.Equal(ErrorCode.ProfileNotExistsError, player.Try<SGetProfile>(new CGetProfile()));
        Assert.Equal(ErrorCode.ProfileNotExistsError, player.Try<SUpdateProfile>(Upload(2, 1)));
        Assert.Equal(ErrorCode.ParameterError, player.Try<SCreateProfile>(new CCreateProfile { Profile = new Profile { Json = "{\"cut", Version = 1 } }));
        // Works only because the cut-off JSON above has left no profile behind.
        player.Get<SCreateProfile>(new CCreateProfile { Profile = Copy(5) });
        Assert.Equal(ErrorCode.ProfileExistsError, player.Try<SCreateProfile>(new CCreateProfile { Profile = Copy(9) }));
        Assert.Equal(8ul, player.Get<SUpdateProfile>(Upload(8, 5)).Profile.Version);

        // This device still builds on 5 while the server has 8, so it is refused and gets the
        // stored profile along with the refusal. Try would show only the code.
        var (code, reply) = home.Ask<SUpdateProfile>(Upload(9, 5), player.Login.Token);
        Assert.Equal((ErrorCode.ProfileVersionConflictionError, Copy(8)), (code, reply.Profile));
        Assert.Equal(Copy(8), home.Ask<SGetProfile>(new CGetProfile { OldVersion = 5 }, player.Login.Token).Reply.Profile);
        Assert.Equal(ErrorCode.Success, player.Try<SGetProfile>(new CGetProfile { OldVersion = 8 }));
        Assert.Equal(ErrorCode.ProfileNotExistsError, home.LogIn("sofa").Try<SGetProfile>(new CGetProfile()));
    }

    [Fact]
    public void TheSupportConfirmsOnceAndCanAnswer()
    {
        var player = home.LogIn("desk");
        SSendUserComplainMessage Write(string text) =>
            player.Get<SSendUserComplainMessage>(new CSendUserComplainMessage { Message = new UserComplainMessage { Message = text } });
        string Chat() => string.Join(' ', player.Get<SListUserComplainMessage>(new CListUserComplainMessage()).Messages
            .Select(line => line.MessageType == UserComplainMessage.Types.MessageType.Reply ? "reply" : line.Message));
        bool HasNews() => player.Get<SCheckUserComplainMessage>(new CCheckUserComplainMessage()).Result;

        Assert.False(HasNews());
        Write("one");
        Write("two");
        Assert.True(HasNews());
        // Only the first message brings an automatic reply. The order in the pair matters: Chat
        // runs first and reading clears the news, so HasNews is false; further down HasNews runs
        // first and still sees the answer.
        Assert.Equal(("one reply two", false), (Chat(), HasNews()));

        home.LogIn("sofa");
        Assert.True(home.Server.Support.TryAnswer((long)player.Login.PlayerId, "It works."));
        Assert.False(home.Server.Support.TryAnswer(17, "?"));
        Assert.Equal((true, "one reply two reply"), (HasNews(), Chat()));
        // Two messages, the automatic reply and one answer; the refused answer to 17 has left
        // nothing.
        Assert.Equal(4, home.Server.Support.Read().Count);
        Assert.Equal(ErrorCode.ParameterError, player.Try<SSendUserComplainMessage>(new CSendUserComplainMessage()));
    }

    /// <summary>On every day of the year each kind of activity goes on or begins within the week.</summary>
    [Fact]
    public void ThereIsAlwaysSomethingToLookForwardTo()
    {
        var ids = new HashSet<string>();
        for (int day = 0; day < 365; day++, home.Time += TimeSpan.FromDays(1))
        {
            // Milliseconds since the Unix epoch, the unit of StartTime and EndTime.
            ulong now = (ulong)(home.Time - DateTime.UnixEpoch).TotalMilliseconds;
            var activities = home.Ask<SGetActivities>(new CGetActivities()).Reply.Activities;
            Assert.Contains(activities, activity => activity.StartTime <= now && now < activity.EndTime);
            foreach (var kind in activities.GroupBy(activity => activity.ActivityType))
            {
                // The last of each kind must end after now and at most 7 days (604,800,000 ms)
                // ahead, and those before it must be over. An activity whose EndTime equals now
                // counts as ended.
                Assert.InRange(kind.Last().EndTime, now + 1, now + 7 * 24 * 3600_000ul);
                Assert.All(kind.SkipLast(1), activity => Assert.True(activity.EndTime <= now));
                ids.UnionWith(kind.Select(activity => activity.ActivityId));
            }
        }

        // Ids must change over the year but not daily: a new one each day would give at least 365,
        // while 104 is twice 52 weeks.
        Assert.InRange(ids.Count, 104, 108);
    }

    [Fact]
    public void WhoRunsTheServerMayChangeItsFiles()
    {
        string Get(string name) => home.Ask<SGetConfig>(new CGetConfig { Route = name }).Reply.Config?.Json ?? "";
        Assert.Contains("\"google\": 0", Get("minSupportAppVer"));
        Assert.Contains("ad/interstitial", Get(""));
        Assert.Equal("", Get("unheard of"));

        string file = Path.Combine(home.Folder, "settings.json");
        File.WriteAllText(file, """{ "minSupportAppVer": {"google":7} }""");
        Assert.Equal("""{"google":7}""", Get("minSupportAppVer"));
        File.WriteAllText(file, "{ half a fi");
        // Two quick writes could carry the same time, so this sets one that clearly differs and
        // lets the change be noticed.
        File.SetLastWriteTimeUtc(file, new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc));
        // The broken file leaves the last good settings in force and one line in the log; deleting
        // it brings back the values from before the first write.
        Assert.Equal("""{"google":7}""", Get("minSupportAppVer"));
        Assert.Single(home.Log);
        File.Delete(file);
        Assert.Contains("\"google\": 0", Get("minSupportAppVer"));
    }

    /// <summary>Whatever a stranger sends, he gets an error number and the next one his answer.</summary>
    [Fact]
    public void NonsenseDoesNoHarm()
    {
        var player = home.LogIn("desk");
        // A fixed seed gives the same bytes on each run, so a failure can be repeated.
        var random = new Random(7);
        byte[] real = new CSendUserComplainMessage { Message = new UserComplainMessage { Message = "hello", Email = "anna@velmora.example" } }.ToByteArray();
        foreach (string call in AllCalls.Names)
        {
            for (int time = 0; time < 200; time++)
            {
                // Even rounds take 0 to 59 zero bytes, odd ones a valid message, copied because
                // the next line overwrites the array in place.
                byte[] body = time % 2 == 0 ? new byte[random.Next(60)] : [.. real];
                // Random bytes fill the body from a random place to its end: place 0 replaces it
                // all, body.Length leaves it whole, and those between keep the beginning.
                random.NextBytes(body.AsSpan(random.Next(body.Length + 1)));
                Assert.InRange(home.Ask(call, body, player.Login.Token)!.ErrorNumber, 0, 128);
            }
        }

        // An unknown call gets no answer at all, unlike a known one with a nonsensical body.
        Assert.Null(home.Ask("Everything", []));
        Assert.Empty(home.Log);
        Assert.Equal(ErrorCode.Success, player.Try<SListMail>(new CListMail()));
    }

    [Fact]
    public void ADamagedDatabaseIsPutAside()
    {
        string file = Path.Combine(home.Folder, "server.db");
        home.Restart(() => File.WriteAllText(file, new string('?', 5000)));
        home.LogIn("desk");
        // The unreadable file is kept under another name, and the login above shows that a usable
        // database has taken its place.
        Assert.True(File.Exists(file + ".damaged"));
    }

    /// <summary>Wherever a sector is lost, while the server runs or not: it goes on with the rest, and nobody hears that he plays elsewhere.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(3584, false)]
    [InlineData(0, true)]
    [InlineData(3584, true)]
    public void ALostSectorIsNoEnd(int place, bool isOpen)
    {
        // A lost sector has 512 bytes: place 0 hits the start of a page and 3584 (4096 - 512) its
        // end.
        const int pageLength = 4096;
        string file = Path.Combine(home.Folder, "server.db");
        int lostGames = 0;
        // The 2 only lets the first round run; LoseSector then sets count to the file's current
        // number of pages. Starting at 1 spares the first page, as offsets count from 0.
        for (int page = 1, count = 2; page < count; page++)
        {
            Visitor[] players = [home.LogIn("desk"), home.LogIn("sofa")];
            Assert.Equal([ErrorCode.Success], players.SelectMany(Play).Distinct());
            // Try, because the profile may still be there from the round before, and then the
            // answer is an error.
            players[0].Try<SCreateProfile>(new CCreateProfile { Profile = Copy(1) });
            if (isOpen)
            {
                // Then nothing of it is remembered.
                Change("PRAGMA wal_checkpoint(TRUNCATE)");
                // The checkpoint has to come first: it empties the write-ahead log into the file,
                // so no whole copy of the page is left there to hide the damage.
                LoseSector();
                // A write through another connection makes the server's connection drop its cached
                // pages, so it reads the damaged one from the disk.
                Change($"PRAGMA application_id = {page}");
            }
            else
            {
                home.Restart(LoseSector);
            }

            // Whoever needs something first may have to log in again.
            ErrorCode[] expected = [ErrorCode.Success, ErrorCode.TokenExpireError];
            Assert.Subset(expected.ToHashSet(), players.SelectMany(player => Play(player).Append(player.Refresh())).ToHashSet());
            home.Server.Support.Read();
            home.Server.Reports.Read();
            // Counts the rounds after which desk has no profile any more, whether the profile or
            // the player was lost.
            lostGames += home.LogIn("desk").Try<SGetProfile>(new CGetProfile { OldVersion = 1 }) == ErrorCode.Success ? 0 : 1;

            void LoseSector()
            {
                // Sharing has to allow writing, because the server may have the file open.
                using var database = new FileStream(file, FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
                count = (int)(database.Length / pageLength);
                // For page 2 and place 3584 this is 2 * 4096 + 3584 = 11776.
                database.Position = (page * pageLength) + place;
                database.Write(new byte[512]);
            }
        }

        // Only where the games themselves stand, or who the players are.
        Assert.Equal(2, lostGames);
        Assert.True(File.Exists(file + ".damaged"));

        static IEnumerable<ErrorCode> Play(Visitor player) =>
        [
            player.Try<SPreparePayment>(new CPreparePayment { ProductId = "coins" }),
            player.Try<SListUnfulfilledPayments>(new CListUnfulfilledPayments()),
            player.Try<SListMail>(new CListMail()),
            player.Try<SClaimMail>(new CClaimMail { MailId = "welcome" }),
            player.Try<SSendUserComplainMessage>(new CSendUserComplainMessage { Message = new UserComplainMessage { Message = "hello" } }),
            player.Try<SSendEvents>(new CSendEvents { BiEvents = { new BiEvent { Common = new BiEvent.Types.Common() } } }),
        ];
    }

    /// <summary>Whatever was added to its tables or is still to be added, as an older or a newer server has left it.</summary>
    [Theory]
    [InlineData("ALTER TABLE players ADD COLUMN hair TEXT")]
    [InlineData("ALTER TABLE players DROP COLUMN read_reply")]
    public void ADamagedDatabaseOfAnotherServerKeepsItsPlayers(string change)
    {
        // Sofa comes first, so that a new database which starts its numbers afresh would give desk
        // another number below.
        home.LogIn("sofa");
        ulong player = home.LogIn("desk").Login.PlayerId;
        home.Restart(() =>
        {
            // First the table differs from the server's own, then payments_of is pointed at the
            // root page of messages_of and no longer fits its table.
            Change(change);

            // An index that lacks its rows.
            Change("PRAGMA writable_schema = ON; UPDATE sqlite_schema SET rootpage = (SELECT rootpage FROM sqlite_schema WHERE name = 'messages_of') WHERE name = 'payments_of'");
        });
        Assert.True(File.Exists(Path.Combine(home.Folder, "server.db.damaged")));
        Assert.Equal(player, home.LogIn("desk").Login.PlayerId);
    }

    /// <summary>Anybody may send reports, so none of them can keep others from being read, or fill the disk.</summary>
    [Fact]
    public void NonsenseAmongReportsIsPassedOver()
    {
        static BiEvent Report(string type, ulong time = 0) => new() { PayloadType = type, Common = new BiEvent.Types.Common { CreatedAt = time } };
        var broken = Report(nameof(BiEventCommon));
        // The byte 0x3F asks for wire type 7, which protobuf doesn't have, so the payload can't be
        // parsed.
        broken.Payload = ByteString.CopyFromUtf8("?");
        // Sent without a login, and only "early" is kept. The 5000 letters are too many here,
        // though a player who is logged in may send as many.
        home.Ask<SSendEvents>(new CSendEvents { BiEvents = { new BiEvent(), Report("never", ulong.MaxValue), broken, Report(new string('x', 5000)), Report("early", 1) } });
        home.LogIn("desk").Get<SSendEvents>(new CSendEvents { BiEvents = { Report("late", 2), Report(new string('x', 5000), 3), Report(new string('x', 200_000), 4) } });
        // Sorted by CreatedAt, from 1 to 3; the long text is the player's, as the stranger's
        // carried time 0 and would come first.
        Assert.Equal(["early", "late", new string('x', 5000)], home.Server.Reports.Read().Select(static line => line.Text));
    }

    private void Change(string sql)
    {
        // Pooling is off so that disposing really closes the file; a pooled connection would keep
        // it open.
        using var database = new SqliteConnection($"Data Source={Path.Combine(home.Folder, "server.db")};Pooling=False");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    /// <summary>
    /// The version is also written into the JSON, so different versions differ in content. Protobuf
    /// messages compare by value, which lets a fresh Copy(8) equal the one received.
    /// </summary>
    private static Profile Copy(ulong version) => new() { Json = $$"""{ "StorageCommon": { "name": "{{version}}" } }""", Version = version };

    private static string Prepare(Visitor player, string product = "coins") =>
        player.Get<SPreparePayment>(new CPreparePayment { ProductId = product }).Payment.PaymentId;
}
