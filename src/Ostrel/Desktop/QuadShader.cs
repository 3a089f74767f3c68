/*
 * Puts together the GLSL text of the programs that QuadPainter compiles. The vertex shader turns a
 * page's number into the slot where it is bound, and the fragment shader reads that texture, tints
 * it, fades out what the foreground hides and turns it grey if asked. Both have to be requested
 * with the same hasForeground, because the FOREGROUND define adds outputs to the one that the
 * other takes as inputs.
 */
using System.Text;
using Ostrel.Drawing;

namespace Ostrel.Desktop;

/// <summary>The shader that draws all sprites, texts and particles.</summary>
internal static class QuadShader
{
    /// <summary>
    /// Each vertex names its page, so one draw call can mix several. The distance doesn't go into
    /// gl_Position; it only serves the comparison with the foreground.
    /// </summary>
    private const string Vertex = """
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 source;
        layout(location = 2) in vec4 ink;
        layout(location = 3) in vec3 page; // its number, 1 for grey, and how far away it is
        uniform mat4 projection;
        uniform int slots[8]; // where each page is bound
        out vec2 place;
        out vec4 shade;
        flat out int number;
        flat out float grey;
        #ifdef FOREGROUND
        out vec2 spot;
        flat out float far;
        #endif

        void main()
        {
            place = source;
            shade = ink;
            number = slots[int(page.x)];
            grey = page.y;
        #ifdef FOREGROUND
            spot = position;
            far = page.z;
        #endif
            gl_Position = projection * vec4(position, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// QuadPainter sets a sampler for each of PageSlots.Count slots, so the 12 has to follow that
    /// number. In getShare each of four neighbouring pixels counts as 0.5 at equal distance, 1 if
    /// the foreground is at least 0.002 farther and 0 if it is as much nearer; with two of each,
    /// half is seen. The margin in isInside keeps all four within the picture: at a width of 100,
    /// low.x runs from 0 to 98. The moving layer goes before the still one, and outside both
    /// everything is seen.
    /// </summary>
    private const string Inputs = """
        in vec2 place;
        in vec4 shade;
        flat in int number;
        flat in float grey;
        uniform sampler2D pages[12];
        out vec4 pixel;

        #ifdef FOREGROUND
        in vec2 spot;
        flat in float far;
        uniform sampler2D still, moving;
        uniform vec4 stillWay, movingWay;   // scale and corner, from the world to their pixels
        uniform vec2 stillSize, movingSize;

        // Those pictures are finer than the window, and the edges of what is hidden are to be as smooth as theirs.
        float getShare(sampler2D distances, vec2 place)
        {
            ivec2 low = ivec2(place - 0.5);
            vec4 found = vec4(
                texelFetch(distances, low, 0).r, texelFetch(distances, low + ivec2(1, 0), 0).r,
                texelFetch(distances, low + ivec2(0, 1), 0).r, texelFetch(distances, low + ivec2(1, 1), 0).r);
            return dot(clamp((found - far) * 250.0 + 0.5, 0.0, 1.0), vec4(0.25)); // Soft where something sticks out of a flame.
        }

        bool isInside(vec2 place, vec2 size)
        {
            return place.x >= 1.0 && place.y >= 1.0 && place.x < size.x - 1.0 && place.y < size.y - 1.0;
        }

        float getSeen()
        {
            vec2 first = spot * movingWay.xy + movingWay.zw, second = spot * stillWay.xy + stillWay.zw;
            return isInside(first, movingSize) ? getShare(moving, first) : isInside(second, stillSize) ? getShare(still, second) : 1.0;
        }
        #else
        float getSeen() { return 1.0; }
        #endif

        vec4 shaded(vec4 found)
        {
            vec4 full = found * shade * getSeen();
            return vec4(mix(full.rgb, vec3(dot(full.rgb, vec3(0.3, 0.59, 0.11))), grey), full.a);
        }

        """;

    public static string GetVertex(bool hasForeground) => GetStart(330, hasForeground) + Vertex;

    /// <param name="isSoftware">
    /// Drivers without a graphics card read all pages in a chain of conditions, at every pixel. But they work on one
    /// triangle at a time, so there the page can be picked by its number, which takes a fifth of the time.
    /// </param>
    /// <param name="hasForeground">Whether a <see cref="Foreground"/> may hide something.</param>
    public static string GetFragment(bool isSoftware, bool hasForeground)
    {
        if (isSoftware)
        {
            // Version 330 takes only constant indices for an array of samplers, so picking by
            // number needs 400.
            return $"{GetStart(400, hasForeground)}{Inputs}void main() {{ pixel = shaded(texture(pages[number], place)); }}";
        }

        var text = new StringBuilder($"{GetStart(330, hasForeground)}{Inputs}void main()\n{{\n    vec4 found;\n");
        // The last page needs no condition, so found gets a value in every case: eight pages make
        // seven conditions. Slots from Batch.MostPages on can be left out, since PageSlots gives
        // them to pages only for software drivers, which take the branch above.
        for (int i = 0; i < Batch.MostPages - 1; i++)
        {
            text.Append($"    if (number == {i}) found = texture(pages[{i}], place); else\n");
        }

        return text.Append($"    found = texture(pages[{Batch.MostPages - 1}], place);\n    pixel = shaded(found);\n}}").ToString();
    }

    /// <summary>
    /// The version has to come before everything else in a shader, and the define before the first
    /// #ifdef that asks for it.
    /// </summary>
    private static string GetStart(int version, bool hasForeground) => $"#version {version}\n{(hasForeground ? "#define FOREGROUND\n" : "")}";
}
