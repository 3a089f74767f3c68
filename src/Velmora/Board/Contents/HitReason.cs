namespace Velmora.Board.Contents;

/// <summary>Why a piece is hit.</summary>
public enum HitReason
{
    /// <summary>Anything else, such as a blocker beside a piece that was cleared.</summary>
    Unknown = 0,

    /// <summary>It belongs to the tapped group.</summary>
    Matching = 1,

    BombExplosion = 2,

    /// <summary>What pieces do after each move.</summary>
    Reaction = 3,

    Booster = 4,

    /// <summary>Another piece takes its place.</summary>
    Replace = 5,
}
