/*
 * Checks the small helpers for durations, event times, enciphered preferences, digests, number
 * formats, weighted draws and the privacy dialog. Nearly all of them are static, so the tests
 * mostly compare results with fixed values. A fresh WindowlessGame for each test supplies the
 * clock, the preferences and the list of logged errors that some of them use.
 */
using System.Globalization;
using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Timing;
using Velmora.ClientCore.Utilities;
using Velmora.Spare;

namespace Velmora.Tests.ClientCore.Utilities;

public sealed class UtilityTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void DurationsReadWell()
    {
        // Stands in for the translations, so the units below come from here. Larger units flow
        // into the largest one asked for: 3725 seconds are 1:02:05, but 62:05 without hours. Parts
        // are cut and not rounded: 863999 seconds, one short of ten days, give 9 days and 23
        // hours.
        SdkContext.Current.LocalizedString = key => key.EndsWith("Hour", StringComparison.Ordinal) ? " h " : " min";
        (string Expected, string Text)[] rows =
        [
            ("59:59", CommonUtil.SecondToTimeFormat(3599)),
            ("01:00:00", CommonUtil.SecondToTimeFormat(3600)),
            ("100:00:00", CommonUtil.SecondToTimeFormat(360000)),
            ("", CommonUtil.TimeFormatForInfiniteLife(59)),
            ("1 h ", CommonUtil.TimeFormatForInfiniteLife(3659)),
            ("2 h 30 min", CommonUtil.TimeFormatForInfiniteLife(9000)),
            ("1H2M05S", CommonUtil.TimeFormat(3725)),
            ("1M", CommonUtil.TimeFormat(60)),
            ("", CommonUtil.TimeFormat(0)),
            ("01:02:05", Utils.GetTimeString("%hh:%mm:%ss", 3725)),
            ("1 days 1 h", Utils.GetTimeString("%d days %h h", 90000)),
            ("62:05", Utils.GetTimeString("%mm:%ss", 3725)),
            ("09:23", Utils.GetTimeString("%dd:%hh", 863999)),
            ("1:05.0", Utils.GetTimeString("%m:%ss.%ms", 65)),
            ("25:00:00", TimeSpanExtensions.GetTimeStringByHourMinSec(90000)),
            ("00:00:00", TimeSpanExtensions.GetTimeStringByHourMinSec(-5)),
            ("1D:01:01:01", TimeSpanExtensions.GetTimeStringBy_DHMS(90061)),
            ("1970/1/2 00:00:01", TimeSpanExtensions.GetDateTimeString(86401)),
        ];
        Assert.Equal(rows.Select(row => row.Expected), rows.Select(row => row.Text));
    }

    /// <summary>What a build leaves out can't be taken as a delegate.</summary>
    [Fact]
    public void ErrorsAreLoggedInEveryBuild()
    {
        Action<object?, object?[]> log = DebugUtil.LogError;
        log("{0} is missing", ["x"]);
        // Only the end is compared, as the logged line has something in front of the message.
        Assert.EndsWith(" x is missing", Assert.Single(game.Host.Errors));
    }

    [Fact]
    public void AnEventRunsFromItsFirstSecondToItsLast()
    {
        var now = game.Host.Clock.UtcNow;
        var (start, end) = (now.AddHours(1), now.AddHours(2));
        // Milliseconds, so the server is one hour ahead of the host's clock and the event starts
        // at this very moment.
        SdkContext.Current.ServerTimeOffset = 3600_000;
        Assert.True(CommonUtil.IsActivityTimeZone(start, end));
        Assert.Equal("01:00:00", CommonUtil.CountDown(end, out bool isOver));
        Assert.False(isOver);

        game.Host.Clock.Advance(TimeSpan.FromHours(1));
        // Now it is exactly the end: the event still counts as running and already as ended. One
        // second later it is no longer running.
        Assert.True(CommonUtil.IsActivityTimeZone(start, end) && CommonUtil.IsActivityEndZone(end));
        Assert.Equal("Finished", CommonUtil.CountDown(end, out isOver));
        Assert.True(isOver);

        game.Host.Clock.Advance(TimeSpan.FromSeconds(1));
        Assert.False(CommonUtil.IsActivityTimeZone(start, end));

        Assert.True(CommonUtil.IsActivityTimeZone(DateTime.MinValue, DateTime.MaxValue));
        // A number beyond what DateTime can hold gives its maximum instead of an exception.
        Assert.Equal(DateTime.MaxValue, CommonUtil.Millisecond2Datetime(ulong.MaxValue));
        Assert.Equal(end, CommonUtil.Second2Datetime((ulong)CommonUtil.DateTime2Seconds(end)));
    }

    [Fact]
    public void EncipheredPreferencesComeBack()
    {
        foreach (string text in (string[])["", "{\"id\":1}", "🐶 Größe", new string('x', 100_000)])
        {
            Utils.SaveToLocal("ad/global", text);
            Assert.Equal(text, Utils.ReadFromLocal("ad/global", "none"));
            // The stored text must not show the plain one. The empty text is left out because
            // every string contains it.
            Assert.True(text.Length == 0 || !PreferenceStore.GetText("ad/global").Contains(text));
        }

        Assert.Equal("none", Utils.ReadFromLocal("missing", "none"));
        Assert.Empty(game.Host.Errors);

        // One is no Base64, one decodes to only three bytes, and one has a fitting length but
        // can't be deciphered. Each gives the default, and the damaged text is kept under a key of
        // its own.
        foreach (string damaged in (string[])["no Base64!", "AAAA", Convert.ToBase64String(new byte[32])])
        {
            PreferenceStore.Set("ad/global", damaged);
            Assert.Equal("none", Utils.ReadFromLocal("ad/global", "none"));
            Assert.Equal(damaged, PreferenceStore.GetText("ad/global.damaged"));
        }
    }

    [Fact]
    public void NumbersAndDigestsKeepTheirForm()
    {
        Assert.Equal("a9993e364706816aba3e25717850c26c9cd0d89d", Sha1.HashEx("abc"));
        Assert.Equal("qZk+NkcGgWq6PiVxeFDCbJzQ2J0=", Sha1.Hash("abc"));
        // The ids are read back from capital letters too, so the case in which a player types his
        // id doesn't matter.
        Assert.All((ulong[])[0, 12345, ulong.MaxValue], id => Assert.Equal(id, Utils.StringToPlayerId(Utils.PlayerIdToString(id).ToUpperInvariant())));
        // The line break, the emoji and the zero-width joiner are dropped, and only the two
        // letters remain.
        Assert.Equal("ab", Utils.Validate("a\n🐶b\u200d"));

        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        try
        {
            // Sizes count in steps of 1024: 1536 is 1,5K with the German comma. 50 bytes would
            // round to 0.0 but show as 0.1K, with a point in every culture.
            Assert.Equal(["0K", "0.1K", "1,5K", "3,0M"], new[] { 0f, 50, 1536, 3 << 20 }.Select(Utils.FormatSize));
            Assert.Equal("1.234.567", Utils.FormatNumber(1234567L));
        }
        finally
        {
            // Put back even when a check fails, or whatever runs next in this context would format
            // its numbers in German.
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void HeavyWeightsAreDrawnAndEmptyOnesNever()
    {
        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal(1, Utils.RandomByWeight([0, 5, 0])));
        // If all weights are zero there is nothing to draw, and the first index is returned.
        Assert.Equal(0, Utils.RandomByWeight([0, 0]));
        var ids = new Dictionary<int, int> { [7] = 0, [8] = 1, [9] = 3 };
        int[] drawn = [.. Enumerable.Range(0, 4000).Select(_ => Utils.RandomByWeight(ids))];
        Assert.DoesNotContain(7, drawn);
        // Id 9 has 3 of 4 parts, so about 3000 of 4000 draws. The margin of 150 is more than five
        // standard deviations, so chance hardly ever breaks the test.
        Assert.InRange(drawn.Count(id => id == 9), 2850, 3150);
        // Both bounds are included and no number comes twice: sorted, the list is 3 to 8.
        Assert.Equal(Enumerable.Range(3, 6), Utils.GetRandomList(3, 8).Order());
    }

    [Theory]
    [InlineData(true, "accepted")]
    [InlineData(false, "refused")]
    public void ThePrivacyAnswerGoesToTheWindowThatAsked(bool hasAgreed, string expected)
    {
        var other = new Scenode("UIOther(Clone)").Add<LoginWindow>();
        var login = new Scenode("UILogin(Clone)").Add<LoginWindow>();
        Action<bool>? answer = null;
        // The callback is kept only if the message arrived in its proper place. With mixed-up
        // texts the answer stays null and the call below throws.
        VornixNativeBridge.SetPrivacyDialog((texts, callback) => answer = texts.Message == "message" ? callback : null);
        VornixNativeBridge.ShowPrivacy("title", "message", "link", "https://velmora.example/privacy", "yes", "no", login.Node.Name);

        answer!(hasAgreed);

        // Both windows can receive the answer, so only the node's name passed to ShowPrivacy can
        // have picked the right one.
        Assert.Equal((expected, ""), (login.Answer, other.Answer));
    }

    private sealed class LoginWindow : StageletBehaviour, IPrivacyReceiver
    {
        public string Answer { get; private set; } = "";

        /// <summary>
        /// Appends instead of setting, so that an answer delivered twice would show in the text.
        /// </summary>
        public void OnPrivacyAccepted(string text) => Answer += "accepted";

        public void OnPrivacyRefused(string text) => Answer += "refused";
    }

    [Fact]
    public void ACipheredTextComesBackAndNeverLooksTheSame()
    {
        // Fifteen and sixteen characters lie on either side of the AES block size, where padding
        // goes wrong most easily.
        foreach (string text in (string[])["", "fifteen letters", "sixteen letters!", "Zoë 🐶"])
        {
            byte[] ciphered = AESUtils.AESEncrypt(text)!;
            Assert.Equal(text, AESUtils.AESDecrypt(ciphered));
            Assert.Equal(0, ciphered.Length % 16);
            // The same text must encipher differently each time, so two ciphered texts can't be
            // compared to find out whether their contents are equal.
            Assert.NotEqual(ciphered, AESUtils.AESEncrypt(text));
        }

        // 17 bytes are no whole number of blocks. 32 are, but don't decipher to a valid text. Both
        // give null and no exception.
        Assert.Null(AESUtils.AESDecryptBytes(new byte[17]));
        Assert.Null(AESUtils.AESDecrypt(new byte[32]));
    }
}
