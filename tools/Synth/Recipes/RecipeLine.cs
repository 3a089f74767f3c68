/*
 * Splits one line of a recipe into words, options and bars, and hands the options out as text,
 * numbers, sweeps or pairs. Each reading method removes its option from the shared dictionary, so
 * a reader must take all options it knows and only then call RefuseLeftovers, which rejects what
 * is left. Faults carry the file and line number.
 */
using System.Globalization;
using Synth.Instruments;

namespace Synth.Recipes;

/// <summary>One line of a recipe: a keyword, plain words, key=value options and, after the first bar stroke, bars.</summary>
public sealed class RecipeLine
{
    private readonly int _number;
    /// <summary>
    /// An option can be read once only; a second reading gets the fallback. If a key is written
    /// twice, the last value counts.
    /// </summary>
    private readonly Dictionary<string, string> _options = [];

    public RecipeLine(string file, int number, string text)
    {
        (File, _number, Source) = (file, number, text);
        // Needs a text that is not empty; RecipeBook leaves out blank lines before it comes to
        // this.
        IsIndented = char.IsWhiteSpace(text[0]);
        int stroke = text.IndexOf('|');
        if (stroke >= 0)
        {
            // Empty bars are dropped: "| a b | | c |" gives the two bars "a b" and "c". A silent
            // bar has to be written with a rest, such as ".".
            Bars = text[stroke..].Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        }

        foreach (string word in (stroke < 0 ? text : text[..stroke]).Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            int equals = word.IndexOf('=');
            if (equals > 0)
            {
                _options[word[..equals]] = word[(equals + 1)..];
            }
            else
            {
                Words.Add(word);
            }
        }

        // Keyword takes the first word without a check and relies on this.
        if (Words.Count == 0)
        {
            throw Fault("a line starts with a word");
        }
    }

    public string File { get; }

    /// <summary>The line as it is written.</summary>
    public string Source { get; }

    public bool IsIndented { get; }

    public List<string> Words { get; } = [];

    public string[] Bars { get; } = [];

    public string Keyword => Words[0];

    /// <summary>What the block that this line heads is called.</summary>
    public string Name => Words.Count > 1 ? Words[1] : throw Fault($"{Keyword} needs a name");

    public string Text(string key, string fallback) => _options.Remove(key, out string? value) ? value : fallback;

    public double Number(string key, double fallback) => _options.Remove(key, out string? value) ? ToNumber(value) : fallback;

    /// <summary>
    /// "200&gt;400:.5" gives 200, 400 and .5. A lone "200" gives 200 at both ends and 0 as the
    /// third value, so nothing changes on the way.
    /// </summary>
    public Sweep Sweep(string key, double fallback = 0)
    {
        if (!_options.Remove(key, out string? value))
        {
            return new Sweep(fallback, fallback, 0);
        }

        string[] parts = value.Split('>', ':');
        double from = ToNumber(parts[0]);
        return new Sweep(from, parts.Length > 1 ? ToNumber(parts[1]) : from, parts.Length > 2 ? ToNumber(parts[2]) : 0);
    }

    /// <summary>Two numbers written "first:second".</summary>
    public (double First, double Second) Pair(string key)
    {
        if (!_options.Remove(key, out string? value))
        {
            return (0, 0);
        }

        string[] parts = value.Split(':');
        return parts.Length == 2 ? (ToNumber(parts[0]), ToNumber(parts[1])) : throw Fault($"{key} takes two numbers, first:second");
    }

    /// <summary>
    /// The invariant culture makes the point the decimal sign on any machine.
    /// </summary>
    public double ToNumber(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) ? number : throw Fault($"'{text}' is no number");

    /// <summary>Called when a line has been read, so that a misspelt option is an error and not silence.</summary>
    public void RefuseLeftovers()
    {
        if (_options.Count > 0)
        {
            throw Fault($"unknown option '{_options.Keys.First()}'");
        }
    }

    /// <summary>
    /// Only builds the exception; the caller throws it, which allows its use inside expressions.
    /// </summary>
    public RecipeException Fault(string message) => new($"{File}({_number}): error: {message}");
}
