using System.Collections.Frozen;

namespace Levels;

/// <summary>A sign of the sketches and the piece for which it stands, by the name of its template.</summary>
/// <param name="IsColoured">Whether a colour belongs to it. Without one the game draws it.</param>
/// <param name="Direction">Of a rocket: 1 flies sideways, 2 up and down.</param>
internal sealed record Sign(string Piece, bool IsColoured = false, int? Direction = null)
{
    public const char Tile = '.';
    public const char Entry = '>';
    public const char Exit = '<';

    /// <summary>A sketch becomes a level as soon as all of its signs stand here.</summary>
    public static readonly FrozenDictionary<char, Sign> All = new Dictionary<char, Sign>
    {
        [Tile] = new("SimpleChip", IsColoured: true),
        ['H'] = new("HorVGrayBomb", Direction: 1),
        ['V'] = new("HorVGrayBomb", Direction: 2),
        ['B'] = new("GrayBomb"),
        ['C'] = new("DiscoBomb", IsColoured: true),
        [Entry] = new("Teleport"),
    }.ToFrozenDictionary();
}
