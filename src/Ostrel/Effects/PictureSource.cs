namespace Ostrel.Effects;

/// <summary>Where a particle gets its picture.</summary>
internal enum PictureSource
{
    Own,

    /// <summary>The picture of the piece that the effect happens to.</summary>
    Piece,

    /// <summary>The mark on that piece.</summary>
    Symbol,
}
