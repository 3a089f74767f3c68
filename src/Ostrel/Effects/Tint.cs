/*
 * Parses a colour text once into pairs of functions, and resolves them against a palette at each
 * Draw. So one tint serves many palettes: named colours follow the palette given, while literal
 * ones stay fixed. Draw returns only the two ends; the gliding between them is left to the caller.
 */
using System.Numerics;

namespace Ostrel.Effects;

/// <summary>
/// The colour of a particle over its life: <c>light>base</c> glides, <c>light|base|shade</c> draws one
/// for each particle. The names are those of the <see cref="Palette"/>.
/// </summary>
internal sealed class Tint
{
    public static readonly Tint White = Parse("#FFFFFF");

    private readonly (Func<Palette, Vector3> From, Func<Palette, Vector3> To)[] _choices;

    private Tint((Func<Palette, Vector3>, Func<Palette, Vector3>)[] choices) => _choices = choices;

    public static Tint Parse(string text) => new(Array.ConvertAll(text.Split('|'), ParseGlide));

    public (Vector3 From, Vector3 To) Draw(Palette palette, Random random)
    {
        // A single choice takes nothing from the random stream.
        var (from, to) = _choices[_choices.Length == 1 ? 0 : random.Next(_choices.Length)];
        return (from(palette), to(palette));
    }

    private static (Func<Palette, Vector3>, Func<Palette, Vector3>) ParseGlide(string text)
    {
        string[] ends = text.Split('>');
        // Without a '>' both ends are the same colour; of more than two, the middle ones are
        // ignored.
        return (ParseColour(ends[0]), ParseColour(ends[^1]));
    }

    private static Func<Palette, Vector3> ParseColour(string text)
    {
        switch (text)
        {
            case "light": return static palette => palette.Light;
            case "base": return static palette => palette.Base;
            case "shade": return static palette => palette.Shade;
            case "tint": return static palette => palette.Tint;
            default:
                var colour = Palette.ParseColour(text);
                return _ => colour;
        }
    }
}
