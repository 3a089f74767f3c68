namespace Ostrel.Resources;

/// <summary>A text file of the content, such as a table.</summary>
public sealed class TextAsset(string name, string text)
{
    public string Name { get; } = name;

    public string Text { get; } = text;

    public override string ToString() => Name;
}
