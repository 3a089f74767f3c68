using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Models;

namespace Ostrel.Dioramas;

/// <summary>
/// The shaders of models. Each pattern has its own, since drivers without a graphics card work out everything that a shader
/// could draw.
/// </summary>
internal sealed class DioramaShaders
{
    private static readonly PerGame<DioramaShaders> Own = new(() => new DioramaShaders());

    private readonly Shader?[] _surfaces = new Shader?[Enum.GetValues<Pattern>().Length];

    public static DioramaShaders Main => Own.Value;

    /// <summary>Colour is not needed, and what glows must not darken the others.</summary>
    public Shader Shadow { get; } = new(Read("shadow.vert"), "#version 330\nvoid main() {}");

    /// <summary>Takes over the distances of another picture.</summary>
    public Shader Distances { get; } = new(Read("distances.vert"), Read("behind.glsl") + Read("distances.frag"));

    public Shader Outline { get; } = new(Read("outline.vert"), Read("behind.glsl") + Read("outline.frag"));

    public Shader GetSurface(Pattern pattern) => _surfaces[(int)pattern] ??= new Shader(
        Read("model.vert"),
        $"#version 330\nconst int pattern = {(int)pattern};\n{Read("inputs.glsl")}{Read("patterns.glsl")}{Read("model.frag")}");

    private static string Read(string file)
    {
        using var stream = typeof(DioramaShaders).Assembly.GetManifestResourceStream(file)!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
