/*
 * Pairs a name with the look drawn for it. CreateTile gives the look a palette, a piece and a
 * symbol, CreateSpecial only a piece, and IsSpecial tells the two apart by the missing palette.
 */
using Ostrel.Drawing;
using Ostrel.Effects;
using Velmora.ClientCore.Resources;

namespace Stage.Samples.Tiles;

/// <summary>A kind of piece.</summary>
internal sealed record Kind(string Name, Look Look)
{
    private const string Pictures = "Match3Submodule/Export/Texture/";

    /// <summary>Special pieces have no colour of their own.</summary>
    public bool IsSpecial => Look.Palette == null;

    /// <summary>
    /// The colour is also part of the file names: "red" loads board/tile-red and
    /// effects/symbol-red.
    /// </summary>
    public static Kind CreateTile(string colour, EffectBook book) =>
        new(colour, new Look(book.GetPalette(colour), Load("board/tile-" + colour), Load("effects/symbol-" + colour)));

    public static Kind CreateSpecial(string name) => new(name, new Look(Piece: Load("board/" + name)));

    private static Sprite? Load(string name) => ResourcesManager.Instance.LoadResource<Sprite>(Pictures + name);
}
