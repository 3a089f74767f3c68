namespace Velmora.AppShell.Widgets;

/// <summary>How a <see cref="Line"/> joins its points.</summary>
public enum ConnectionType
{
    /// <summary>One ribbon, without gaps at the corners.</summary>
    Thread = 0,

    /// <summary>A straight piece from each point to the next.</summary>
    Chain = 1,

    /// <summary>A piece between the first two points, one between the next two, and so on.</summary>
    Brick = 2,
}
