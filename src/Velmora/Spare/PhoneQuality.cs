using Velmora.ClientCore.Machine;

namespace Velmora.Spare;

/// <summary>How finely weak phones draw the game.</summary>
public static class PhoneQuality
{
    private const int SlowMegahertz = 1250;
    private const int FewMegabytes = 1200;

    extension(QualityMgr)
    {
        /// <summary>The resolution for a phone. What isn't known of it is 0, and makes it no weaker.</summary>
        public static (int Width, int Height) MatchQuality(int megahertz, int megabytes, (int Width, int Height) screen) =>
            megahertz is > 0 and < SlowMegahertz || megabytes is > 0 and < FewMegabytes ? QualityMgr.SetDesignContentScale(538, 956, screen) : screen;

        /// <summary>The smallest resolution of the screen's shape that holds a design, unless the screen itself is smaller.</summary>
        public static (int Width, int Height) SetDesignContentScale(int designWidth, int designHeight, (int Width, int Height) screen)
        {
            int width = Math.Max(designWidth, designHeight * screen.Width / screen.Height);
            int height = Math.Max(designHeight, designWidth * screen.Height / screen.Width);
            return width < screen.Width ? (width, height) : screen;
        }
    }
}
