using System.Numerics;

namespace Ostrel.Drawing;

/// <summary>What a mesh is made of: a shader and the values of its uniforms.</summary>
public sealed class Material(Shader shader)
{
    private readonly List<(string Name, int Parts, Vector4 Value)> _values = [];
    private readonly List<(string Name, Matrix4x4 Value)> _matrices = [];
    private readonly List<(string Name, Page Page)> _pages = [];

    public Shader Shader { get; } = shader;

    /// <summary>Whether near parts hide far ones, in cameras with a depth test.</summary>
    public bool HasDepth { get; set; }

    /// <summary>Whether its back can be seen.</summary>
    public bool IsTwoSided { get; set; } = true;

    internal List<(string Name, int Parts, Vector4 Value)> Values => _values;

    internal List<(string Name, Matrix4x4 Value)> Matrices => _matrices;

    internal List<(string Name, Page Page)> Pages => _pages;

    public void Set(string name, float value) => SetParts(name, 1, new Vector4(value, 0, 0, 0));

    public void Set(string name, Vector2 value) => SetParts(name, 2, new Vector4(value, 0, 0));

    public void Set(string name, Vector3 value) => SetParts(name, 3, new Vector4(value, 0));

    public void Set(string name, Vector4 value) => SetParts(name, 4, value);

    public void Set(string name, Matrix4x4 value)
    {
        int index = _matrices.FindIndex(one => one.Name == name);
        Put(_matrices, index, (name, value));
    }

    /// <summary>At most <see cref="Batch.MostPages"/> different ones.</summary>
    public void Set(string name, Page value)
    {
        int index = _pages.FindIndex(one => one.Name == name);
        Put(_pages, index, (name, value));
    }

    private static void Put<T>(List<T> list, int index, T value)
    {
        if (index < 0)
        {
            list.Add(value);
        }
        else
        {
            list[index] = value;
        }
    }

    private void SetParts(string name, int parts, Vector4 value)
    {
        int index = _values.FindIndex(one => one.Name == name);
        Put(_values, index, (name, parts, value));
    }
}
