/*
 * Maps the characters of a sketch to the templates of pieces, and to the step that copies colour,
 * number or jets from the sketch into a SlotContent. DesignMaker looks the character up in All,
 * makes the content from Piece, then calls Tell if there is one. A sign without Tell takes nothing
 * from the sketch but its place.
 */
using System.Collections.Frozen;
using Velmora.Board.Colours;
using Velmora.Board.Designs;

namespace Levels;

/// <summary>A sign of the sketches and the piece for which it stands, by the name of its template.</summary>
/// <param name="Piece">The template.</param>
/// <param name="Tell">Writes down what else the sketch says about the piece.</param>
internal sealed record Sign(string Piece, Action<SlotContent, SketchedPiece>? Tell = null)
{
    public const char Tile = '.';
    public const char Entry = '>';
    public const char Exit = '<';

    /// <summary>A cell that a big piece covers.</summary>
    public const char Covered = '&';

    /// <summary>The pieces of 2×2 cells.</summary>
    public const string Large = "KSJN";

    /// <summary>
    /// The index is the bit that TellJets sets: L is 1, U is 2, R is 4.
    /// </summary>
    private static readonly string[] JetSides = ["L", "U", "R"];

    /// <summary>
    /// Case counts: 'H' and 'h' are different pieces. A new sign can't be a digit or one of the
    /// letters rgbypox, because SketchedPiece.ReadCell reads those as number or colour. Exit and
    /// Covered have no entry, so looking them up here throws.
    /// </summary>
    public static readonly FrozenDictionary<char, Sign> All = new Dictionary<char, Sign>
    {
        [Tile] = new("SimpleChip", TellColour),
        ['H'] = new("HorVGrayBomb", static (piece, _) => piece["direction"].Direction = 1),
        ['V'] = new("HorVGrayBomb", static (piece, _) => piece["direction"].Direction = 2),
        ['B'] = new("GrayBomb"),
        ['C'] = new("DiscoBomb", TellColour),
        ['L'] = new("CrossBomb", TellColour),
        ['D'] = new("SimpleBomb", TellColour),
        ['A'] = new("ColoredNodeBomb", TellColour),
        [Entry] = new("Teleport"),
        ['@'] = new("BalloonChip", TellLayer),
        ['*'] = new("ColorBalloon", TellColour),
        ['I'] = new("IngredientChip"),
        ['J'] = new("BigIngredientChip"),
        ['v'] = new("IngredientHolder"),
        ['!'] = new("Bulb", TellLayer),
        ['#'] = new("Box", TellLayer),
        ['T'] = new("TriggerChip"),
        ['O'] = new("StoneChip", static (piece, sketched) => piece["sign"].Text = $"{sketched.Number}"),
        ['M'] = new("Watermelon", TellLayer),
        ['E'] = new("Egg", TellCrack),
        ['Q'] = new("Shell", TellOpen),
        ['G'] = new("GlassPile"),
        ['R'] = new("RainbowHorseChip"),
        ['N'] = new("RainbowSheep"),
        ['P'] = new("HoneyPot"),
        ['?'] = new("DiscolorElement", TellColours),
        ['h'] = new("Honey"),
        ['s'] = new("Slime"),
        ['X'] = new("IronBox"),
        ['U'] = new("UndeadBlocker"),
        ['$'] = new("ColorBox", TellColourAndLayer),
        ['F'] = new("BubbleFishTriggerChip"),
        ['W'] = new("Hydrant", TellJets),
        ['K'] = new("CanTower"),
        ['S'] = new("SodaBottle"),
        ['~'] = new("Glass", TellLayer),
        ['u'] = new("Bubble"),
        ['='] = new("Ice"),
        ['%'] = new("IronCage"),
        ['\''] = new("IceBubble", TellLayer),
        ['+'] = new("LockBlock", TellColourAndLayer),
    }.ToFrozenDictionary();

    /// <summary>
    /// Of several letters the first counts; without any the colour is Unknown.
    /// </summary>
    private static void TellColour(SlotContent piece, SketchedPiece sketched) => piece["color"].ItemColor = sketched.Colour;

    /// <summary>
    /// Without digits behind the sign the layer is 0.
    /// </summary>
    private static void TellLayer(SlotContent piece, SketchedPiece sketched) => piece["layer"].Int = sketched.Number;

    private static void TellColourAndLayer(SlotContent piece, SketchedPiece sketched)
    {
        TellColour(piece, sketched);
        TellLayer(piece, sketched);
    }

    /// <summary>Only a cracked egg has a colour.</summary>
    private static void TellCrack(SlotContent piece, SketchedPiece sketched)
    {
        // "E" gets layer 2 and no colour; "Er" gets layer 1 and red.
        bool isWhole = sketched.Colours == "";
        piece["layer"].Int = isWhole ? 2 : 1;
        if (!isWhole)
        {
            TellColour(piece, sketched);
        }
    }

    private static void TellOpen(SlotContent piece, SketchedPiece sketched)
    {
        // "Q1" sets the direction; with any other number, or none, it is left untouched.
        if (sketched.Number == 1)
        {
            piece["direction"].Direction = 1;
        }
    }

    /// <summary>A cube takes them in turn.</summary>
    private static void TellColours(SlotContent piece, SketchedPiece sketched)
    {
        var course = piece["ActiveRandomDiscolor"].discolorExtension;
        // The order of the letters is kept, and a repeated letter is added again: "?rgr" adds 0,
        // 1, 0.
        course.randomList.AddRange(sketched.AllColours.Select(static colour => (int)colour));
        course.randomListCount = course.randomList.Count;
        piece["ActiveRandomColor"].ItemColor = ItemColor.Unknown;
    }

    private static void TellJets(SlotContent piece, SketchedPiece sketched)
    {
        TellColour(piece, sketched);
        piece["CollectCount"].Int = sketched.Number;
        // Each side named adds its bit once, so "LR" gives 1 + 4 = 5, in whatever order the
        // letters stand; no letters give 0.
        piece["layer"].Int = JetSides.Select((side, i) => sketched.Jets.Contains(side) ? 1 << i : 0).Sum();
    }
}
