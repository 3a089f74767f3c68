using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Ostrel.Templates;

namespace Ostrel.Effects;

/// <summary>
/// The attributes of an element, completed by those of its kind. Every mistake is reported with file and
/// line, also an attribute that nobody asked for.
/// </summary>
/// <remarks>Files count lengths in cells, with y downwards. Here they become world units, with y upwards, and nowhere else.</remarks>
internal sealed class EffectAttributes
{
    /// <summary>The width of a cell in the world.</summary>
    public const float Cell = .77f;

    /// <summary>The width of a cell on the drawings of what lies in it.</summary>
    public const float DrawnCell = 128;

    private readonly string _file;
    private readonly XElement _element;
    private readonly Dictionary<string, string> _values = [];
    private readonly HashSet<string> _unread;

    public EffectAttributes(string file, XElement element, XElement? kind = null)
    {
        _file = file;
        _element = element;
        foreach (var attribute in (kind?.Attributes() ?? []).Where(a => a.Name != "name").Concat(element.Attributes()))
        {
            _values[attribute.Name.LocalName] = attribute.Value;
        }

        _unread = [.. _values.Keys];
    }

    public string Text(string name) => TryFind(name) ?? throw Error($"<{_element.Name}> needs '{name}'.");

    public float Number(string name, float otherwise = 0) => Read(name, ParseNumber, otherwise);

    public bool Flag(string name) => Number(name) > 0;

    public float Length(string name) => Number(name) * Cell;

    public Spread Lengths(string name, float otherwise = 0) => Read(name, Spread.Parse, new Spread(otherwise, otherwise)) * Cell;

    public Vector2 Place(string name) => Read(name, ParsePlace, default);

    public T Read<T>(string name, Func<string, T> parse, T otherwise)
    {
        if (TryFind(name) is not { } text)
        {
            return otherwise;
        }

        try
        {
            return parse(text);
        }
        catch (Exception error) when (error is FormatException or ArgumentException or IndexOutOfRangeException or KeyNotFoundException)
        {
            throw Error($"{name}=\"{text}\": {error.Message}");
        }
    }

    public void ExpectNoMore()
    {
        if (_unread.Count > 0)
        {
            throw Error($"<{_element.Name}> has no attribute '{_unread.First()}'.");
        }
    }

    public TemplateException Error(string message) => new(_file, _element, message);

    private static float ParseNumber(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    private static Vector2 ParsePlace(string text)
    {
        string[] parts = text.Split(',');
        return new Vector2(ParseNumber(parts[0]), -ParseNumber(parts[1])) * Cell;
    }

    private string? TryFind(string name)
    {
        _unread.Remove(name);
        return _values.GetValueOrDefault(name);
    }
}
