using Ostrel.Windowless;
using Velmora.Spare;

namespace Velmora.Tests.Spare;

public sealed class BridgeTests
{
    [Fact]
    public void ProductsArriveAsTheyWereSent()
    {
        var products = new[] { new ProductInfo("a", "A chest", "", 99), new ProductInfo("b", "", "Two", -1, 1) };
        string text = Util.EncodeStructString([.. products.SelectMany(static one => one.Encode()), "half a product"]);
        Assert.Equal(products, ProductInfo.DecodeMany(Util.DecodeStructString(text), 0));
    }

    [Theory]
    [InlineData("-,7,Anna,secret,a@b.example,2,1,x,4", "7 Anna secret a@b.example 2: 1 4")]
    [InlineData("-,7,Anna", "7 Anna   0: ")]
    [InlineData("", null)]
    public void AUserIsReadAsFarAsHeIsKnown(string texts, string? expected)
    {
        using var game = new WindowlessGame();
        string[] parts = texts.Length == 0 ? [] : texts.Split(',', 7);
        var user = Util.DecodeUserInfo(parts, 1);
        string? read = user == null ? null
            : FormattableString.Invariant($"{user.userId} {user.userName} {user.userToken} {user.email} {user.status}: {string.Join(' ', user.userPermissions)}");
        Assert.Equal(expected, read);
    }
}
