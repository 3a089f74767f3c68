namespace Velmora.Board.Contents;

/// <summary>Says what the template of a class is called, where that isn't the class's own name.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PrefabNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
