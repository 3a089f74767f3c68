using Ostrel.Drawing;
using Ostrel.Hosting;

namespace Velmora.ClientCore.Machine;

/// <summary>Chooses how finely the game is drawn on the player's machine.</summary>
public static class QualityMgr
{
    private const int MegabytesForMedium = 500;
    private const int MegabytesForHigh = 1000;

    /// <summary>By its memory, and one step lower where no graphics card draws. A large screen says nothing about a desktop's strength.</summary>
    public static void SetGameEuality()
    {
        var host = RunningGame.Current.Host;
        var quality = host.Device.MemoryInMegabytes switch
        {
            >= MegabytesForHigh => Quality.High,
            >= MegabytesForMedium => Quality.Medium,
            _ => Quality.Low,
        };
        Painter.Quality = host.Graphics.Power == GraphicsPower.Processor && quality > Quality.Low ? quality - 1 : quality;
    }
}
