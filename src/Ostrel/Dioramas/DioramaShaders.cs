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

    /// <param name="vertex">The file of the first program.</param>
    /// <param name="constants">What the second one begins with.</param>
    /// <param name="fragment">The file of the rest.</param>
    public static Shader Create(string vertex, string constants, string fragment) => new(Read(vertex), $"#version 330\n{constants}{Read(fragment)}");

    private static string Read(string file)
    {
        using var stream = typeof(DioramaShaders).Assembly.GetManifestResourceStream(file)!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
