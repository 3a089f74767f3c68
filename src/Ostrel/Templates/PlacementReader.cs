/*
 * Turns the text of one placement attribute into a change of a node. The public TryApply handles
 * what every node has and passes the rest to the private one, which knows only RectTransform;
 * false tells the caller to look for a component member instead. A node must therefore have its
 * RectTransform before its attributes are applied. Numbers come from ValueReader, and malformed
 * text ends in an exception that the caller has to place.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Templates;

/// <summary>Reads the attributes that every element may have: its name, its switches and where it stands.</summary>
internal static class PlacementReader
{
    /// <summary>Applies an attribute; false if it is none of placement.</summary>
    public static bool TryApply(Scenode node, string name, string text)
    {
        switch (name)
        {
            case "name":
                node.Name = text;
                return true;
            case "active":
                node.SetActive(bool.Parse(text));
                return true;
            case "layer":
                // A number is taken as the layer itself, and other text is looked up as a layer's
                // name.
                node.Layer = int.TryParse(text, out int layer) ? layer : Layers.Get(text);
                return true;
            case "lift":
                node.Lift = int.Parse(text, CultureInfo.InvariantCulture);
                return true;
            case "turn":
                // A single number turns about z, the usual case in 2D: "90" becomes (0, 0, 90).
                // Without this case ReadVector3 would spread it over all three axes.
                var turn = text.AsSpan().Trim().IndexOfAny(' ', ',') < 0 ? new Vector3(0, 0, ValueReader.ReadNumbers(text, 1, 1)[0]) : ValueReader.ReadVector3(text);
                node.Transform.LocalRotation = ToRotation(turn);
                return true;
            case "scale":
                // The 1 keeps the depth when only two numbers are given: "2 3" scales by (2, 3,
                // 1), and "2" by 2 on all axes.
                node.Transform.LocalScale = ValueReader.ReadVector3(text, 1);
                return true;
            // On a RectTransform "at" falls through to the default and sets the anchored position
            // instead.
            case "at" when node.Transform is not RectTransform:
                node.Transform.LocalPosition = ValueReader.ReadVector3(text);
                return true;
            default:
                return node.Transform is RectTransform rect && TryApply(rect, name, text);
        }
    }

    private static bool TryApply(RectTransform rect, string name, string text)
    {
        switch (name)
        {
            case "anchor":
                (rect.AnchorMin, rect.AnchorMax) = ReadAnchor(text);
                return true;
            case "pivot":
                // Words name a point here, so the lower end of the anchor is enough: "top left"
                // gives (0, 1).
                rect.Pivot = char.IsAsciiLetter(text[0]) ? ReadAnchor(text).Min : ValueReader.ReadVector2(text);
                return true;
            case "size":
                rect.SizeDelta = ValueReader.ReadVector2(text);
                return true;
            case "at":
                rect.AnchoredPosition = ValueReader.ReadVector2(text);
                return true;

            // As on a drawing: from the parent's left top corner, y downwards.
            case "corner":
                // Size and pivot are used as they stand now, so they have to be applied first.
                // With size 100 by 40 and pivot (.5, .5), "10 20" puts the pivot at (10 + 50, 20 +
                // 20) = (60, 40) from the top left.
                PlaceFromTop(rect, ValueReader.ReadVector2(text) + rect.SizeDelta * rect.Pivot with { Y = 1 - rect.Pivot.Y });
                return true;
            case "centre":
                // Steps from the centre to the pivot. With size 100 by 40 and pivot (0, 0), "60
                // 40" gives (60 - 50, 40 + 20) = (10, 60), the lower left corner.
                PlaceFromTop(rect, ValueReader.ReadVector2(text) + rect.SizeDelta * new Vector2(rect.Pivot.X - .5f, .5f - rect.Pivot.Y));
                return true;

            // Fills the parent but for these margins: left, top, right, bottom, or one for all.
            case "margin":
                // "5 10 15 20" gives OffsetMin (5, 20) and OffsetMax (-15, -10). With two numbers
                // the first serves left and right, the second top and bottom.
                float[] margin = ValueReader.ReadNumbers(text, 1, 4);
                (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
                rect.OffsetMin = new Vector2(margin[0], margin[^1]);
                rect.OffsetMax = -new Vector2(margin.Length < 3 ? margin[0] : margin[2], margin.Length < 2 ? margin[0] : margin[1]);
                return true;
            default:
                return false;
        }
    }

    private static void PlaceFromTop(RectTransform rect, Vector2 pivot)
    {
        rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
        // Callers count y downwards, whereas anchored positions count it upwards, hence the
        // changed sign.
        rect.AnchoredPosition = pivot with { Y = -pivot.Y };
    }

    /// <summary>Words such as "top left" or "bottom stretch", two numbers for a point, or four for an area.</summary>
    private static (Vector2 Min, Vector2 Max) ReadAnchor(string text)
    {
        if (!char.IsAsciiLetter(text[0]))
        {
            float[] numbers = ValueReader.ReadNumbers(text, 2, 4);
            // Two numbers are both the first and the last pair, so ".5 0" makes min and max the
            // same point.
            return (new Vector2(numbers[0], numbers[1]), new Vector2(numbers[^2], numbers[^1]));
        }

        Vector2 min = new(.5f), max = new(.5f);
        bool isAcross = false, isUpright = false;
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        foreach (string word in words)
        {
            switch (word)
            {
                case "left" or "right":
                    min.X = max.X = word == "left" ? 0 : 1;
                    isAcross = true;
                    break;
                case "bottom" or "top":
                    min.Y = max.Y = word == "bottom" ? 0 : 1;
                    isUpright = true;
                    break;
                case "centre" or "stretch":
                    break;
                default:
                    throw new FormatException($"'{word}' is no anchor; use left, right, top, bottom, centre and stretch.");
            }
        }

        // Stretch fills just the axes that no word has fixed: "bottom stretch" gives (0, 0) to (1,
        // 0), and "stretch" alone the whole parent. It is settled after the loop so that the order
        // of the words doesn't matter.
        if (Array.IndexOf(words, "stretch") >= 0)
        {
            (min.X, max.X) = isAcross ? (min.X, max.X) : (0, 1);
            (min.Y, max.Y) = isUpright ? (min.Y, max.Y) : (0, 1);
        }

        return (min, max);
    }

    /// <summary>Angles in degrees about x, y and z, applied in the order z, x, y.</summary>
    private static Quaternion ToRotation(Vector3 degrees)
    {
        // The call below takes yaw, pitch and roll, which are the turns about y, x and z, in
        // radians.
        var radians = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }
}
