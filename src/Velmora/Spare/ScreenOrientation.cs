namespace Velmora.Spare;

/// <summary>How the player sees the game.</summary>
public enum ScreenOrientation
{
    Portrait = 1,
    Landscape = 3,
}
