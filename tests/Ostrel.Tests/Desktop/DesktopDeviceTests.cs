using System.Globalization;
using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class DesktopDeviceTests
{
    [Theory]
    [InlineData("en-GB", "English")]
    [InlineData("pt-BR", "Portuguese")]
    [InlineData("zh-CN", "ChineseSimplified")]
    [InlineData("zh-SG", "ChineseSimplified")]
    [InlineData("zh", "ChineseSimplified")]
    [InlineData("zh-TW", "ChineseTraditional")]
    [InlineData("zh-Hant-HK", "ChineseTraditional")]
    [InlineData("zh-Hant", "ChineseTraditional")]
    [InlineData("", "English")]
    public void ALanguageIsNamedWithoutItsCountry(string culture, string name) =>
        Assert.Equal(name, DesktopDevice.NameLanguage(CultureInfo.GetCultureInfo(culture)));
}
