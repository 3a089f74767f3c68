/*
 * Checks what the desktop tells of the player's machine: the name of its language and an id that
 * depends on the data folder.
 */
using System.Globalization;
using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class DesktopDeviceTests
{
    /// <summary>
    /// Chinese alone keeps a distinction, by script or, failing that, by region: TW gives the
    /// traditional name, a bare "zh" the simplified. The empty name is the invariant culture and
    /// counts as English.
    /// </summary>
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

    /// <summary>Each has a data folder of his own.</summary>
    [Fact]
    public void TwoPeopleOnOneComputerAreTwo()
    {
        string home = Directory.CreateTempSubdirectory("ostrel-").FullName;
        string anna = Directory.CreateDirectory(Path.Combine(home, "anna")).FullName, ben = Directory.CreateDirectory(Path.Combine(home, "ben")).FullName;
        string id = MachineId.Get(anna);
        Assert.NotEqual(id, MachineId.Get(ben));
        // The detour through ben's folder and the trailing separator still lead to anna, so the id
        // must depend on the resolved path, not its spelling.
        Assert.Equal(id, MachineId.Get(Path.Combine(ben, "..", "anna") + Path.DirectorySeparatorChar));
        Directory.Delete(home, recursive: true);
    }
}
