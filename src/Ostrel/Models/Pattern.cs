namespace Ostrel.Models;

/// <summary>What is drawn on a surface in its two colours. The shader knows these numbers.</summary>
public enum Pattern
{
    None,

    // On the surface itself, a tile of the material's size.
    Squares,
    Bricks,
    Checker,
    Octagons,
    Hexagons,
    Scales,
    Boards,
    Gingham,
    Plaid,
    Dots,
    Lines,
    Wicker,
    Braid,

    // Wallpaper, along the wall.
    Bands,
    Stripes,
    Sprigs,
    Scallops,
    Stars,
    Peeling,

    // Floors, in the room.
    Planks,
    Broad,
    Worn,
    Herringbone,
    Parquet,
    Diamonds,
}
