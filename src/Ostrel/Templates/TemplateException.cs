using System.Xml;
using System.Xml.Linq;

namespace Ostrel.Templates;

/// <summary>A mistake in a template, with file and line in the form that editors understand.</summary>
public sealed class TemplateException : Exception
{
    public TemplateException(string file, XObject? place, string message)
        : this(place?.Annotation<AuthoredPlace>()?.File ?? file, Line(place), message)
    {
    }

    public TemplateException(string file, int line, string message)
        : base($"{file}({line}): error: {message}")
    {
    }

    internal static int Line(XObject? place) =>
        place?.Annotation<AuthoredPlace>() is { } authored ? authored.Line
            : place is IXmlLineInfo info && info.HasLineInfo() ? info.LineNumber
            : place?.Parent is { } parent ? Line(parent)
            : 1;
}
