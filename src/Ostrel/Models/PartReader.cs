/*
 * Reads the attributes of one element and takes them off it as it goes. The typed readers all end
 * in Take, the numeric ones by way of Numbers, so an attribute can be read once and a second try
 * gives the default. A caller therefore reads what it knows and calls Close last, since whatever
 * is left by then counts as a mistake. Child elements stay untouched. Errors go through Mistake,
 * which ties them to the file and the element.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Ostrel.Drawing;
using Ostrel.Templates;

namespace Ostrel.Models;

/// <summary>Takes the attributes of an element one by one; <see cref="Close"/> finds those that nobody knows.</summary>
public sealed class PartReader(XElement element, string file)
{
    private const float Degrees = MathF.PI / 180;

    public string Tag => element.Name.LocalName;

    public IEnumerable<XElement> Children => element.Elements();

    /// <summary>
    /// The default stands in for a missing attribute only; one that is there but empty gives "".
    /// </summary>
    public string Text(string name, string otherwise = "") => Take(name) ?? otherwise;

    public float Number(string name, float otherwise) => Numbers(name) is [var number, ..] ? number : otherwise;

    /// <summary>One number stands for all three.</summary>
    public Vector3 Vector(string name, Vector3 otherwise) => Numbers(name) switch
    {
        [] => otherwise,
        [var all] => new Vector3(all),
        [var x, var y, var z] => new Vector3(x, y, z),
        _ => throw Mistake($"{name} needs one number or three."),
    };

    public Vector2[] Points(string name) => [.. Groups(name, 2).Select(group => new Vector2(group[0], group[1]))];

    public Vector3[] Triples(string name) => [.. Groups(name, 3).Select(group => new Vector3(group[0], group[1], group[2]))];

    /// <summary>
    /// No numbers at all make no groups and no error. The count is checked during the call, not
    /// when the result is walked through: five numbers in groups of two throw here.
    /// </summary>
    public IEnumerable<float[]> Groups(string name, int size)
    {
        float[] numbers = Numbers(name);
        return numbers.Length % size == 0 ? numbers.Chunk(size) : throw Mistake($"{name} needs groups of {size} numbers.");
    }

    public T Word<T>(string name, T otherwise)
        where T : struct, Enum => Take(name) switch
        {
            null => otherwise,
            var word when Enum.TryParse(word, ignoreCase: true, out T value) => value,
            var word => throw Mistake($"There is no {typeof(T).Name.ToLowerInvariant()} '{word}'."),
        };

    public Colour? Colour(string name) => Take(name) switch
    {
        null => null,
        var text when Drawing.Colour.TryParse(text, out var colour) => colour,
        var text => throw Mistake($"'{text}' is no colour; write #RRGGBB."),
    };

    /// <summary>Where it stands, also several times. Order: scale, turn, at; copies and mirroring happen in the parent's space.</summary>
    public Matrix4x4[] Places()
    {
        // Vectors multiply from the left, so the leftmost matrix acts first. Scaling after the
        // turn would skew the part, and turning after the move would swing it round the parent's
        // origin.
        var own = Matrix4x4.CreateScale(Vector("scale", Vector3.One)) * Turn(Vector("turn", default)) * Matrix4x4.CreateTranslation(Vector("at", default));
        // The fraction is cut off, and 0 or less gives no places, so that the part and its
        // children add nothing.
        int copies = (int)Number("repeat", 1);
        var (step, turnStep) = (Vector("step", default), Vector("turnstep", default));
        string mirror = Text("mirror");
        var places = new List<Matrix4x4>();
        for (int copy = 0; copy < copies; copy++)
        {
            // Copy 0 keeps its own place. The extra turn goes round the parent's origin: repeat 3
            // with turnstep "0 120 0" sets copies at 0, 120 and 240 degrees on a circle.
            var place = own * Turn(turnStep * copy) * Matrix4x4.CreateTranslation(step * copy);
            // Runs once with 1, or with 1 and then -1 when mirrored; "xz" makes four places of
            // each copy.
            for (int x = 1; x >= (mirror.Contains('x') ? -1 : 1); x -= 2)
            {
                for (int z = 1; z >= (mirror.Contains('z') ? -1 : 1); z -= 2)
                {
                    places.Add(place * Matrix4x4.CreateScale(x, 1, z));
                }
            }
        }

        return [.. places];
    }

    /// <summary>Says that nothing else may stand there.</summary>
    public void Close()
    {
        if (element.FirstAttribute is { } attribute)
        {
            throw Mistake($"'{Tag}' has no '{attribute.Name}'.");
        }
    }

    public TemplateException Mistake(string message) => new(file, element, message);

    private static Matrix4x4 Turn(Vector3 degrees) =>
        Matrix4x4.CreateFromYawPitchRoll(degrees.Y * Degrees, degrees.X * Degrees, degrees.Z * Degrees);

    private float[] Numbers(string name)
    {
        // Null means missing. A blank value also ends as an empty array, because the empty words
        // between spaces are skipped below.
        string? text = Take(name);
        if (text == null)
        {
            return [];
        }

        var numbers = new List<float>();
        foreach (var range in text.AsSpan().Split(' '))
        {
            var word = text.AsSpan()[range];
            if (word.Length > 0)
            {
                bool isNumber = float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number);
                numbers.Add(isNumber ? number : throw Mistake($"{name}: '{word}' is no number."));
            }
        }

        return [.. numbers];
    }

    private string? Take(string name)
    {
        // The value stays readable after the attribute has left its element.
        var attribute = element.Attribute(name);
        attribute?.Remove();
        return attribute?.Value;
    }
}
