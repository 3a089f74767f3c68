/*
 * Compiles a vertex and a fragment shader into one program and sets its uniforms by name. The
 * setters write into whichever program is active, so Use must come before them. Locations are
 * looked up once per name and kept in _places, and names that the shader doesn't use are passed
 * over silently.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>A compiled shader.</summary>
internal sealed unsafe class CardProgram : Lease
{
    private readonly Dictionary<string, int> _places = [];

    private CardProgram(CardStore store, uint id)
        : base(store, 1, () => Rlgl.UnloadShaderProgram(id)) => Id = id;

    public uint Id { get; }

    public static CardProgram Compile(CardStore store, string vertex, string fragment)
    {
        uint id;
        // The native side reads up to a zero byte, which GetBytes doesn't add by itself.
        fixed (byte* first = Encoding.UTF8.GetBytes(vertex + '\0'), second = Encoding.UTF8.GetBytes(fragment + '\0'))
        {
            id = Rlgl.LoadShaderCode((sbyte*)first, (sbyte*)second);
        }

        // After a failure rlgl may answer with its own default shader instead of 0, so both count
        // as not compiled.
        return id != 0 && id != Rlgl.GetShaderIdDefault()
            ? new CardProgram(store, id)
            : throw new InvalidOperationException("A shader doesn't compile; the log says why.");
    }

    public void Use() => Rlgl.EnableShader(Id);

    public void Set(string name, Matrix4x4 value)
    {
        if (Find(name) is >= 0 and var place)
        {
            // System.Numerics keeps the translation in the fourth row, raylib in the fourth
            // column.
            Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(value));
        }
    }

    /// <param name="name">The uniform.</param>
    /// <param name="value">As many numbers as it has.</param>
    /// <param name="parts">From 1 for a float to 4 for a vec4.</param>
    public void Set(string name, Vector4 value, int parts)
    {
        if (Find(name) is >= 0 and var place)
        {
            // The types Float, Vec2, Vec3 and Vec4 follow one another: 3 parts give Float + 2,
            // which is Vec3.
            Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Float + parts - 1, 1);
        }
    }

    public void Set(string name, ReadOnlySpan<int> values)
    {
        if (Find(name) is >= 0 and var place)
        {
            fixed (int* first = values)
            {
                Rlgl.SetUniform(place, first, (int)ShaderUniformDataType.Int, values.Length);
            }
        }
    }

    public void SetSampler(string name, int slot)
    {
        if (Find(name) is >= 0 and var place)
        {
            // A sampler takes the number of a texture slot, not the id of a texture.
            Rlgl.SetUniform(place, &slot, (int)ShaderUniformDataType.Int, 1);
        }
    }

    /// <summary>Below 0 for what the shader doesn't use.</summary>
    private int Find(string name)
    {
        // A negative answer is kept too, so an unused name is asked for only once.
        if (!_places.TryGetValue(name, out int place))
        {
            fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            {
                _places[name] = place = Rlgl.GetLocationUniform(Id, (sbyte*)text);
            }
        }

        return place;
    }
}
