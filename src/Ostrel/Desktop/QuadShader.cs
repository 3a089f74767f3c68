using System.Text;
using Ostrel.Drawing;

namespace Ostrel.Desktop;

/// <summary>The shader that draws all sprites, texts and particles.</summary>
internal static class QuadShader
{
    public const string Vertex = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 source;
        layout(location = 2) in vec4 ink;
        layout(location = 3) in vec2 page; // its number, and 1 for grey
        uniform mat4 projection;
        out vec2 place;
        out vec4 shade;
        flat out int number;
        flat out float grey;

        void main()
        {
            place = source;
            shade = ink;
            number = int(page.x);
            grey = page.y;
            gl_Position = projection * vec4(position, 0.0, 1.0);
        }
        """;

    private const string Inputs = """
        in vec2 place;
        in vec4 shade;
        flat in int number;
        flat in float grey;
        uniform sampler2D pages[8];
        out vec4 pixel;

        vec4 shaded(vec4 found)
        {
            vec4 full = found * shade;
            return vec4(mix(full.rgb, vec3(dot(full.rgb, vec3(0.3, 0.59, 0.11))), grey), full.a);
        }

        """;

    /// <param name="isSoftware">
    /// Drivers without a graphics card read all pages in a chain of conditions, at every pixel. But they work on one
    /// triangle at a time, so there the page can be picked by its number, which takes a fifth of the time.
    /// </param>
    public static string GetFragment(bool isSoftware)
    {
        if (isSoftware)
        {
            return $"#version 400\n{Inputs}void main() {{ pixel = shaded(texture(pages[number], place)); }}";
        }

        var text = new StringBuilder($"#version 330\n{Inputs}void main()\n{{\n    vec4 found;\n");
        for (int i = 0; i < Batch.MostPages - 1; i++)
        {
            text.Append($"    if (number == {i}) found = texture(pages[{i}], place); else\n");
        }

        return text.Append($"    found = texture(pages[{Batch.MostPages - 1}], place);\n    pixel = shaded(found);\n}}").ToString();
    }
}
