using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>The pixels of a page on the graphics card.</summary>
internal sealed class CardTexture(CardStore store, uint id, long bytes) : Lease(store, bytes, () => Rlgl.UnloadTexture(id))
{
    public uint Id { get; } = id;

    /// <summary>The version of the page that it shows.</summary>
    public int Version { get; set; }
}
