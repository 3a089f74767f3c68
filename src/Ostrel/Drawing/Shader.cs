namespace Ostrel.Drawing;

/// <summary>
/// How the graphics card draws meshes: two programs in GLSL 3.30. The inputs of the first, by location, are 0 position, 1 source,
/// 2 other source, 3 normal, 4 ink, 5 extra. These uniforms are set for it: "projection" leads from the world to the
/// screen, "world" from the mesh into the world, "eye" is the camera's place, "tint" the visual's colour. The second
/// one gives colours multiplied by alpha.
/// </summary>
public sealed class Shader(string vertex, string fragment)
{
    /// <summary>Shows the page "page", multiplied by the ink of the corners.</summary>
    public static readonly Shader Plain = new(
        """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 source;
        layout(location = 4) in vec4 ink;
        uniform mat4 projection, world;
        uniform vec4 tint;
        out vec2 place;
        out vec4 shade;

        void main()
        {
            place = source;
            shade = ink * tint;
            gl_Position = projection * world * vec4(position, 1.0);
        }
        """,
        """
        #version 330
        in vec2 place;
        in vec4 shade;
        uniform sampler2D page;
        out vec4 pixel;

        void main()
        {
            pixel = texture(page, place) * shade;
        }
        """);

    public string Vertex { get; } = vertex;

    public string Fragment { get; } = fragment;
}
