/*
 * Pins the bytes of the messages, as a change in a field's number or type would still survive a
 * round trip within this program. Further tests cover what the reader does with unknown and broken
 * input, and some rules of the message classes themselves. Bytes are written as hex, which FromHex
 * turns into an array.
 */
using Google.Protobuf;
using VornixSDK.Network.API.Protocol;
using static VornixSDK.Network.API.Protocol.BiEventDecoration.Types;
using static VornixSDK.Network.API.Protocol.Mail.Types;
using static VornixSDK.Network.API.Protocol.Payment.Types;
using File = VornixSDK.Network.API.Protocol.File;

namespace Velmora.Tests.Protocol;

/// <summary>What the server relies on, byte by byte.</summary>
public class WireFormatTests
{
    /// <summary>
    /// Each field begins with its number times 8 plus its kind. In "10AC02", 10 is field 2 as a
    /// plain number, and AC02 is 300, lowest seven bits first: 44 + 2 × 128. A negative number such
    /// as -5 takes ten bytes. Fields with their default value are left out, but a sub-message that
    /// is set is written even when it is empty, as 0A00.
    /// </summary>
    public static TheoryData<string, IMessage> Bytes { get; } = new()
    {
        { "", new Profile() },
        { "0A0161 800103", new CLogin { DeviceId = "a", Platform = Platform.Google } },
        { "3A0E0A096C6576656C54657374120162", new SLogin { Abtests = { ["levelTest"] = "b" } } },
        { "10AC02", new CGetProfile { OldVersion = 300 } },
        { "0A021007", new SGetProfile { Profile = new() { Version = 7 } } },
        { "12021007", new SUpdateProfile { Profile = new() { Version = 7 } } },
        { "6002 7801", new Payment { Status = PaymentStatus.Fulfilled, IsDuplicate = true } },
        { "2A00 32080A04636F696E1064", new Mail { MailInfo = new(), Rewards = { new Reward { RewardType = "coin", RewardValue = 100 } } } },
        { "7003", new UserComplainMessage { Platform = Platform.Google } },
        { "42040A027B7D", new SGetConfig { Config = new() { Json = "{}" } } },
        { "0A0161 3801", new Activity { ActivityId = "a", ManualEnd = true } },
        { "250000C03F", new AdMediationUnitConfig { Ecpm = 1.5f } },
        { "2D0000C07F", new AdMediationUnitConfig { Confidence = BitConverter.UInt32BitsToSingle(0x7FC00000) } },
        { "0A0174 1A0200FF", new File { FileType = "t", FileData = ByteString.CopyFrom(0, 255) } },
        { "820400", new Request { CHeartBeat = new() } },
        { "0810 920400", new Response { Errno = ErrorCode.TokenExpireError, SSendEvents = new() } },
        { "0A03900301 820100", new BiEvent { Common = new() { HasLogin = true }, BiEventCommon = new() } },
        { "4A051203616263", new BiEventCommon { IapDetail = new() { ProductId = "abc" } } },
        { "0A00 6A0B10FBFFFFFFFFFFFFFFFF01", new BiEventDecoration { Common = new(), ItemChange = new() { Amount = -5 } } },
        { "0A00 820102100A", new BiEventDecoration { Common = new(), OpsEvent = new() { EventType = OpsEventType.WinStreak } } },
    };

    /// <summary>
    /// The rows are read when the test runs, not when tests are looked for, as messages aren't data
    /// that the runner can store.
    /// </summary>
    [Theory, MemberData(nameof(Bytes), DisableDiscoveryEnumeration = true)]
    public void Messages_have_these_bytes(string hex, IMessage message)
    {
        byte[] bytes = FromHex(hex);

        Assert.Equal(bytes, message.ToByteArray());
        // One row holds a NaN, which == would call unequal to itself, so messages must compare
        // such numbers in another way.
        Assert.Equal(message, message.Descriptor.Parser.ParseFrom(bytes));
    }

    /// <summary>
    /// Gift is read and written again. In the second row, 13 opens a group with the number 2 and 14
    /// closes it, and all between them must be kept.
    /// </summary>
    [Theory]
    [InlineData("120178 0A026731", "0A026731 120178")] // An unknown field goes behind the known ones.
    [InlineData("13 0801 14 0A026731", "0A026731 13 0801 14")] // So does a group, the old kind of sub-message.
    [InlineData("0805", "0805")] // A known field of the wrong kind is an unknown one.
    [InlineData("3007", "3007")] // A status that we don't know stays a number.
    public void What_a_newer_server_adds_survives(string received, string sentBack) =>
        Assert.Equal(FromHex(sentBack), Gift.Parser.ParseFrom(FromHex(received)).ToByteArray());

    /// <summary>
    /// In turn: a text of five bytes of which only one is there, the field number 0, the end of a
    /// group that was never opened, a kind of field that doesn't exist, and a number that goes on
    /// for more than the ten bytes allowed.
    /// </summary>
    [Theory]
    [InlineData("0A05 61")]
    [InlineData("00")]
    [InlineData("14")]
    [InlineData("16")]
    [InlineData("28FFFFFFFFFFFFFFFFFFFF01")]
    public void Broken_bytes_are_refused(string hex) =>
        Assert.Throws<InvalidProtocolBufferException>(() => Gift.Parser.ParseFrom(FromHex(hex)));

    [Fact]
    public void Texts_are_never_null()
    {
        var config = new ClientConfig { Json = "{}" };

        Assert.Throws<ArgumentNullException>("value", () => config.Json = null);
        // The refused null must leave the old text in place.
        Assert.Equal("{}", config.Json);
    }

    [Fact]
    public void Minus_zero_is_not_sent_yet_is_not_zero()
    {
        // Minus zero equals zero when it is decided what to write, but not when messages are
        // compared. The receiver therefore gets a plain zero, and such a message doesn't come back
        // equal.
        var minusZero = new AdMediationUnitConfig { Ecpm = -0f };

        Assert.Empty(minusZero.ToByteArray());
        Assert.NotEqual(new AdMediationUnitConfig(), minusZero);
    }

    /// <summary>
    /// Codes are grouped by their number divided by 16, one line for each group: 16 to 19 are in
    /// one, 32 begins the next. A new code must be added here. The line ends of the expected text
    /// are those of the source, and must be \n to match.
    /// </summary>
    [Fact]
    public void Error_codes_keep_their_numbers() => Assert.Equal(
        """
        0 Success, 1 UnknownError, 2 ParameterError, 3 ChecksumError, 4 ApiNotExistsError, 5 NetworkError, 6 HttpError
        16 TokenExpireError, 17 RefreshTokenExpireError, 18 ServerMaintainingError, 19 FacebookAlreadyBindedError
        32 FacebookAuthExpireError
        48 ProfileExistsError, 49 ProfileNotExistsError, 50 ProfileVersionConflictionError
        64 PaymentNotExistsError, 65 PaymentAlreadyFulfilledError, 66 PaymentVerifyError
        80 GmUserNotExistError, 81 GmPasswordMismatchError
        96 RewardKeyNotExistsError, 97 RewardKeyAlreadyClaimedError, 98 RewardKeyExpireError
        128 LeaderboardWrongTimeError
        """,
        string.Join('\n', Enum.GetValues<ErrorCode>().GroupBy(code => (int)code / 16, code => $"{code:D} {code}")
            .Select(area => string.Join(", ", area))));

    /// <summary>
    /// The spaces only set the fields apart for the reader. Convert.FromHexString doesn't accept
    /// them.
    /// </summary>
    private static byte[] FromHex(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
