using System.Globalization;
using System.Numerics;

namespace Stage;

/// <summary>What stands on the command line.</summary>
internal sealed class Options
{
    public string Name { get; private set; } = "";

    /// <summary>Where the picture goes; without it a window opens.</summary>
    public string? Shot { get; private set; }

    /// <summary>Where one picture of all moments goes.</summary>
    public string? Film { get; private set; }

    /// <summary>What the film shows of the window, from its left top corner; all of it, if nothing else is said.</summary>
    public (int X, int Y, int Width, int Height)? Part { get; private set; }

    /// <summary>Whether nobody needs a window.</summary>
    public bool IsRecorded => (Shot ?? Film ?? Sound) != null;

    /// <summary>Where the sound goes.</summary>
    public string? Sound { get; private set; }

    /// <summary>The moments at which pictures are taken, in seconds.</summary>
    public List<double> Moments { get; } = [];

    public (int Width, int Height) Size { get; private set; } = (750, 1334);

    /// <summary>Clicks: pixels from the left top corner, and when.</summary>
    public List<(Vector2 Place, double Time)> Taps { get; } = [];

    /// <summary>Whether all texts are a third longer, as in other languages.</summary>
    public bool HasLongTexts { get; private set; }

    /// <summary>Whether a level plays itself.</summary>
    public bool Plays { get; private set; }

    /// <summary>Whether the signs of a board's designer are shown.</summary>
    public bool HasPlan { get; private set; }

    public static Options Read(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            string Value() => ++i < args.Length ? args[i] : throw new FormatException($"'{args[i - 1]}' needs a value.");
            switch (args[i])
            {
                case "--shot":
                    options.Shot = Value();
                    break;
                case "--film":
                    options.Film = Value();
                    break;
                case "--part":
                    options.Part = Value().Split(',') is [var left, var top, var wide, var high]
                        ? ((int)Number(left), (int)Number(top), (int)Number(wide), (int)Number(high))
                        : throw new FormatException("'--part' needs LEFT,TOP,WIDTH,HEIGHT.");
                    break;
                case "--sound":
                    options.Sound = Value();
                    break;
                case "--at":
                    options.Moments.AddRange(Value().Split(',').Select(Number));
                    break;
                case "--size":
                    options.Size = Value().Split('x') is [var width, var height]
                        ? ((int)Number(width), (int)Number(height))
                        : throw new FormatException("'--size' needs WIDTHxHEIGHT.");
                    break;
                case "--tap":
                    options.Taps.Add(Value().Split(',', '@') is [var x, var y, .. var time]
                        ? (new Vector2((float)Number(x), (float)Number(y)), time.Length > 0 ? Number(time[0]) : 0)
                        : throw new FormatException("'--tap' needs X,Y or X,Y@SECONDS."));
                    break;
                case "--play":
                    options.Plays = true;
                    break;
                case "--plan":
                    options.HasPlan = true;
                    break;
                case "--long":
                    options.HasLongTexts = true;
                    break;
                default:
                    options.Name = args[i];
                    break;
            }
        }

        if (options.Moments.Count == 0)
        {
            options.Moments.Add(1);
        }

        options.Moments.Sort();
        return options;
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
