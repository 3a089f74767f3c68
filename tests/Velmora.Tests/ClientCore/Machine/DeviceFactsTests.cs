/*
 * Checks what the game derives from facts about the machine: version codes, the text of the
 * resolution and the quality of drawing.
 */
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Windowless;
using Velmora.ClientCore.Machine;

namespace Velmora.Tests.ClientCore.Machine;

public sealed class DeviceFactsTests
{
    /// <summary>
    /// The codes must leave each part room up to 999. With a factor of 100, 1.2.100 and 1.3.0 would
    /// both be 10300.
    /// </summary>
    [Theory]
    [InlineData("1.2.9", "1.2.10")]
    [InlineData("1.2.100", "1.3.0")]
    [InlineData("1.999.999", "2.0.0")]
    public void ALaterVersionHasAHigherCode(string before, string after) =>
        Assert.True(VornixNativeBridge.ToCode(Version.Parse(before)) < VornixNativeBridge.ToCode(Version.Parse(after)));

    [Fact]
    public void TheResolutionIsThatOfTheScreen()
    {
        using var game = new WindowlessGame();
        game.Host.Device.Screen = new ScreenMode(2560, 1440, 144);
        Assert.Equal("2560 x 1440 @ 144Hz", DeviceHelper.GetResolution());
    }

    /// <summary>
    /// 1000 megabytes are the least for High, and 999 already give Medium.
    /// </summary>
    [Theory]
    [InlineData(1000, Quality.High)]
    [InlineData(999, Quality.Medium)]
    [InlineData(499, Quality.Low)]
    public void TheGameIsDrawnAsFinelyAsTheMachineCan(int megabytes, Quality quality)
    {
        using var game = new WindowlessGame();
        game.Host.Device.MemoryInMegabytes = megabytes;
        QualityMgr.SetGameEuality();
        Assert.Equal(quality, Painter.Quality);
    }
}
