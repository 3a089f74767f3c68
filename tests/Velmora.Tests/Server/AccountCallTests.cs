/*
 * Checks how the server ties logins, devices and Facebook accounts to players. Household holds the
 * server and a clock that the tests move; logging in gives a player with whom further calls are
 * made, where Get yields the reply and Try only the error code. The tests follow one login through
 * its life, refuse wrong ones, and then bind and unbind accounts on shared devices. The last one
 * counts the letters for an invitation.
 */
using Velmora.Protocol;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Server;

/// <summary>Who the server takes somebody for.</summary>
public sealed class AccountCallTests : IDisposable
{
    private readonly Household home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void ALoginLastsAsLongAsNobodyElseTakesIt()
    {
        var player = home.LogInByFacebook("Anna");
        // A login lasts an hour: it is good after 59 minutes and over after 61. The call in
        // between doesn't prolong it.
        home.Time += TimeSpan.FromMinutes(59);
        Assert.Equal(ErrorCode.Success, player.Try<SListMail>(new CListMail()));
        home.Time += TimeSpan.FromMinutes(2);
        Assert.Equal(ErrorCode.TokenExpireError, player.Try<SListMail>(new CListMail()));

        // The answer to the first attempt gets lost.
        string lost = player.Login.RefreshToken;
        // Both attempts must succeed with the same refresh token, and it stays the same. If the
        // first attempt used it up, a lost answer would lock the player out.
        Assert.Equal((ErrorCode.Success, ErrorCode.Success), (player.Refresh(), player.Refresh()));
        Assert.Equal(lost, player.Login.RefreshToken);
        Assert.Equal(ErrorCode.Success, player.Try<SListMail>(new CListMail()));

        // Logins must outlast a restart of the server.
        home.Restart();
        Assert.Equal(ErrorCode.Success, player.Try<SListMail>(new CListMail()));

        // Case and the space at the end don't matter, so this is the same player. The new login
        // ends the former one, both its token and its refresh token.
        var elsewhere = home.LogInByFacebook("anna ");
        Assert.Equal(player.Login.PlayerId, elsewhere.Login.PlayerId);
        Assert.Equal((ErrorCode.TokenExpireError, ErrorCode.RefreshTokenExpireError), (player.Try<SListMail>(new CListMail()), player.Refresh()));
        Assert.Equal(ErrorCode.Success, elsewhere.Try<SListMail>(new CListMail()));

        // Who comes back after so long is just logged in again.
        home.Time += TimeSpan.FromDays(300);
        home.LogInByFacebook("Anna");
        Assert.Equal(ErrorCode.RefreshTokenExpireError, player.Refresh());
        home.Time += TimeSpan.FromDays(100);
        home.LogInByFacebook("Ben");
        // The token of player was replaced about 400 days ago and is answered like one that never
        // existed, as "a guess" is in the next test. That of elsewhere was replaced 100 days ago
        // and is still known as outdated.
        Assert.Equal((ErrorCode.TokenExpireError, ErrorCode.RefreshTokenExpireError), (player.Refresh(), elsewhere.Refresh()));
    }

    [Fact]
    public void StrangersGetNoLogin()
    {
        home.LogIn("desk");
        // Has the right form and the right device, but is made with a wrong secret.
        string checksum = LoginChecksum.Of("a device", "a guess");
        (CLogin Login, ErrorCode Code)[] attempts =
        [
            (new CLogin(), ErrorCode.ParameterError),
            (new CLogin { DeviceId = "a device" }, ErrorCode.ChecksumError),
            (new CLogin { DeviceId = "a device", Checksum = checksum }, ErrorCode.ChecksumError),
            (new CLogin { Email = "anna@velmora.example", Password = "?" }, ErrorCode.ParameterError),
            (new CLogin { RefreshToken = "a guess" }, ErrorCode.TokenExpireError),
            (new CLogin { FacebookToken = "Anna" }, ErrorCode.FacebookAuthExpireError),
            (new CLogin { FacebookToken = StandInFacebook.CreateToken("Anna", "a guess") }, ErrorCode.FacebookAuthExpireError),
        ];
        // The code matters as much as the refusal. Facebook tokens have an error of their own,
        // whether they have no proper form or are made with a wrong secret.
        Assert.All(attempts, attempt => Assert.Equal(attempt.Code, home.Ask<SLogin>(attempt.Login).Code));
        Assert.Equal(ErrorCode.TokenExpireError, home.Ask<SListMail>(new CListMail(), "a guess").Code);
    }

    /// <summary>Whichever way somebody comes back, his game is there.</summary>
    [Fact]
    public void AFacebookAccountLeadsToOneGame()
    {
        var guest = home.LogIn("desk");
        var bind = new CBindFacebook { FacebookToken = Household.CreateFacebookToken("Anna") };
        Assert.Equal("Anna", guest.Get<SBindFacebook>(bind).FacebookName);
        // An account that has a game can't be bound to that of another device.
        Assert.Equal(ErrorCode.FacebookAlreadyBindedError, home.LogIn("sofa").Try<SBindFacebook>(bind));

        var known = home.LogInByFacebook("Anna");
        Assert.Equal(guest.Login.PlayerId, known.Login.PlayerId);
        known.Get<SUnbindFacebook>(new CUnbindFacebook());

        // Else the game would be lost for whoever has no other way to it.
        Assert.Equal(ErrorCode.FacebookAlreadyBindedError, home.LogIn("sofa").Try<SBindFacebook>(bind));
        var again = home.LogInByFacebook("Anna");
        // Logging in by Facebook leads to the guest's game and gives the name back, even after the
        // account was unbound.
        Assert.Equal((guest.Login.PlayerId, "Anna"), (again.Login.PlayerId, again.Login.FacebookName));
    }

    /// <summary>With a copy of the game, but without the gifts a second time. Nobody is thrown out for that.</summary>
    [Fact]
    public void WhoGoesOnAsAGuestWhereAnAccountWasIsSomebodyElse()
    {
        var anna = home.LogIn("desk");
        anna.Get<SCreateProfile>(new CCreateProfile { Profile = new Profile { Json = "{}", Version = 7 } });
        anna.Get<SBindFacebook>(new CBindFacebook { FacebookToken = Household.CreateFacebookToken("Anna") });
        anna.Get<SClaimMail>(new CClaimMail { MailId = "welcome" });
        // A purchase that is begun but not fulfilled. It must stay with Anna and not go over to
        // the next guest.
        string pack = anna.Get<SPreparePayment>(new CPreparePayment { ProductId = "coins" }).Payment.PaymentId;
        anna.Get<SUnbindFacebook>(new CUnbindFacebook());

        var guest = home.LogIn("desk");
        Assert.NotEqual(anna.Login.PlayerId, guest.Login.PlayerId);
        // The second login from this device gives the same new player, so a new one isn't made
        // each time. It has no Facebook name.
        Assert.Equal((guest.Login.PlayerId, ""), (home.LogIn("desk").Login.PlayerId, guest.Login.FacebookName));
        // The login within the comparison came after that of guest, and a later login ends the one
        // before. The calls below need a valid one.
        guest = home.LogIn("desk");
        // The guest asks with version 6 and gets a conflict, as his copy has Anna's version 7.
        Assert.Equal(ErrorCode.ProfileVersionConflictionError, guest.Try<SGetProfile>(new CGetProfile { OldVersion = 6 }));
        Assert.Empty(guest.Get<SListMail>(new CListMail()).Mails);
        Assert.Empty(guest.Get<SListUnfulfilledPayments>(new CListUnfulfilledPayments()).Payments);
        // Anna's login from before still works, although the device now belongs to another player.
        Assert.Equal(pack, anna.Get<SListUnfulfilledPayments>(new CListUnfulfilledPayments()).Payments.Single().PaymentId);
    }

    /// <summary>Anna has connected there first, and has left.</summary>
    [Fact]
    public void TwoPeopleWhoShareADeviceStayTwo()
    {
        var guest = home.LogIn("desk");
        guest.Get<SBindFacebook>(new CBindFacebook { FacebookToken = Household.CreateFacebookToken("Anna") });
        guest.Get<SUnbindFacebook>(new CUnbindFacebook());
        // Even unbound, the game of this device remains Anna's, so Ben can't bind it to his
        // account.
        Assert.Equal(ErrorCode.FacebookAlreadyBindedError, guest.Try<SBindFacebook>(new CBindFacebook { FacebookToken = Household.CreateFacebookToken("Ben") }));
        ulong ben = home.LogInByFacebook("Ben").Login.PlayerId;
        Assert.NotEqual(guest.Login.PlayerId, ben);
        // Each comes back to the same player as before, whatever the order of their logins.
        Assert.Equal((guest.Login.PlayerId, ben), (home.LogInByFacebook("Anna").Login.PlayerId, home.LogInByFacebook("Ben").Login.PlayerId));
    }

    [Fact]
    public void WhoeverInvitedAPlayerGetsOneLetterForHim()
    {
        var host = home.LogIn("desk");
        var friend = home.LogIn("sofa");
        int before = host.Get<SListMail>(new CListMail()).Mails.Count;
        // Friend and host both send each code, eight calls in all. Only the friend's first one
        // with the host's number may count: not the repeated one, nor the host's own number from
        // himself, nor the other codes.
        foreach (string code in (string[])[$"{host.Login.PlayerId}", $"{host.Login.PlayerId}", "17", "summer sale"])
        {
            friend.Get<SInviteFinished>(new CInviteFinished { InviteCode = code });
            host.Get<SInviteFinished>(new CInviteFinished { InviteCode = code });
        }

        Assert.Equal(before + 1, host.Get<SListMail>(new CListMail()).Mails.Count);
        // The friend is compared with the host's count from the beginning, as both start with the
        // same letters.
        Assert.Equal(before, friend.Get<SListMail>(new CListMail()).Mails.Count);
    }
}
