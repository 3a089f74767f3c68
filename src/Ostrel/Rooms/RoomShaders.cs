using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Models;

namespace Ostrel.Rooms;

/// <summary>
/// The shaders of a room. Each pattern has its own, since drivers without a graphics card work out everything that a shader
/// could draw.
/// </summary>
internal sealed class RoomShaders
{
    private static readonly PerGame<RoomShaders> Slot = new(() => new RoomShaders());

    private readonly Shader?[] _surfaces = new Shader?[Enum.GetValues<Pattern>().Length];

    public static RoomShaders Main => Slot.Value;

    /// <summary>Colour is not needed, and what glows must not darken the room.</summary>
    public Shader Shadow { get; } = new(Read("shadow.vert"), "#version 330\nvoid main() {}");

    /// <summary>Takes over the distances of another picture.</summary>
    public Shader Distances { get; } = new(Read("distances.vert"), Read("distances.frag"));

    public Shader Outline { get; } = new(Read("outline.vert"), Read("outline.frag"));

    public Shader GetSurface(Pattern pattern) => _surfaces[(int)pattern] ??= new Shader(
        Read("room.vert"),
        $"#version 330\nconst int pattern = {(int)pattern};\n{Read("inputs.glsl")}{Read("patterns.glsl")}{Read("room.frag")}");

    private static string Read(string file)
    {
        using var stream = typeof(RoomShaders).Assembly.GetManifestResourceStream(file)!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
