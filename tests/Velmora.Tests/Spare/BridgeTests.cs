/*
 * Checks conversions by their values alone: product fields packed into one string and unpacked
 * again, a share turned into a whole number, a resolution reduced for weak hardware, and a user
 * read from incomplete fields. Only the test of users starts a game.
 */
using Ostrel.Windowless;
using Velmora.ClientCore.Machine;
using Velmora.Spare;

namespace Velmora.Tests.Spare;

public sealed class BridgeTests
{
    [Fact]
    public void ProductsArriveAsTheyWereSent()
    {
        var products = new[] { new ProductInfo("a", "A chest", "", 99), new ProductInfo("b", "", "Two", -1, 1) };
        // The last field is too short for a product, and DecodeMany leaves it out.
        string text = Util.EncodeStructString([.. products.SelectMany(static one => one.Encode()), "half a product"]);
        Assert.Equal(products, ProductInfo.DecodeMany(Util.DecodeStructString(text), 0));
    }

    [Theory]
    [InlineData(.5f, 10, 0, 5)]
    [InlineData(.01f, 0, 3, 1)]
    [InlineData(1, 0, 3, 3)]
    public void AShareOfTheWayIsRoundedUp(float share, int from, int to, int expected) => Assert.Equal(expected, Util.Float01MapToInteger(share, from, to));

    /// <summary>
    /// One weak value is enough, and 0 does not count as weak. For 1080 by 1920 the long side
    /// becomes 956 and the short one 956 * 1080 / 1920 = 537.75, rounded to 538.
    /// </summary>
    [Theory]
    [InlineData(1200, 0, 1080, 1920, 538, 956)]
    [InlineData(0, 1000, 1080, 2160, 538, 1076)]
    [InlineData(1200, 4000, 1536, 2048, 717, 956)]
    [InlineData(1200, 1000, 480, 800, 480, 800)]
    [InlineData(0, 0, 1080, 1920, 1080, 1920)]
    public void AWeakPhoneDrawsFewerPixelsOfTheSameShape(int megahertz, int megabytes, int width, int height, int expectedWidth, int expectedHeight) =>
        Assert.Equal((expectedWidth, expectedHeight), QualityMgr.MatchQuality(megahertz, megabytes, (width, height)));

    [Theory]
    [InlineData("-,7,Anna,secret,a@b.example,2,1,x,4", "7 Anna secret a@b.example 2: 1 4")]
    [InlineData("-,7,Anna", "7 Anna   0: ")]
    [InlineData("", null)]
    public void AUserIsReadAsFarAsHeIsKnown(string texts, string? expected)
    {
        using var game = new WindowlessGame();
        // The limit of 7 keeps "1,x,4" together as the last part, from which the permissions are
        // read without the x.
        string[] parts = texts.Length == 0 ? [] : texts.Split(',', 7);
        var user = Util.DecodeUserInfo(parts, 1);
        string? read = user == null ? null
            : FormattableString.Invariant($"{user.userId} {user.userName} {user.userToken} {user.email} {user.status}: {string.Join(' ', user.userPermissions)}");
        Assert.Equal(expected, read);
    }
}
