namespace Ostrel.Hosting;

/// <summary>The size of a whole screen in pixels, and how many pictures it shows in a second.</summary>
public readonly record struct ScreenMode(int Width, int Height, int RefreshRate);
