using System.Text;

namespace Ostrel.Resources;

/// <summary>A text file of the content, such as a table.</summary>
public sealed class TextAsset(string name, ReadOnlyMemory<byte> bytes)
{
    public string Name { get; } = name;

    /// <summary>Decoded anew each time: whoever asks makes something else of it, and keeps that.</summary>
    public string Text => Encoding.UTF8.GetString(bytes.Span);

    public override string ToString() => Name;
}
