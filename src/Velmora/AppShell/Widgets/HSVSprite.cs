/*
 * Replaces a sprite's drawing with a quad of the same picture that a shader recolours. OnCreate
 * does it all: it reads the SpriteVisual on the same node, adds a MeshVisual with its colour and
 * sorting, hides the SpriteVisual and removes this behaviour. The hue, saturation and value are
 * read only then, so a later change has no effect.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>Gives the sprite beside it other colours, once: one drawing serves for things that differ in nothing else.</summary>
public sealed class HSVSprite : StageletBehaviour
{
    /// <summary>
    /// Turns the colour about the grey axis by hue times a full circle, so greys stay grey: a hue
    /// of 1/3 makes pure red pure green. Then it mixes in grey, scales, and keeps each channel
    /// within alpha.
    /// </summary>
    private static readonly Shader Tint = new(
        Shader.Plain.Vertex,
        """
        #version 330
        in vec2 place;
        in vec4 shade;
        uniform sampler2D page;
        uniform vec3 change;
        out vec4 pixel;

        void main()
        {
            pixel = texture(page, place);
            vec3 axis = vec3(0.57735);
            float turn = change.x * 6.2831853;
            vec3 colour = pixel.rgb * cos(turn) + cross(axis, pixel.rgb) * sin(turn) + axis * dot(axis, pixel.rgb) * (1.0 - cos(turn));
            float grey = dot(colour, vec3(0.299, 0.587, 0.114));
            pixel.rgb = clamp(mix(vec3(grey), colour, change.y) * change.z, 0.0, pixel.a);
            pixel *= shade;
        }
        """);

    /// <summary>The way round the colour circle, from 0 to 1.</summary>
    public float hue { get; set; }

    /// <summary>0 takes all colour out, 1 leaves it.</summary>
    public float saturation { get; set; } = 1;

    /// <summary>How bright it is; 1 leaves it.</summary>
    public float value { get; set; } = 1;

    protected override void OnCreate()
    {
        var picture = Node.Get<SpriteVisual>();
        if (picture.Sprite is { } sprite)
        {
            var tinted = Node.Add<MeshVisual>();
            (tinted.Mesh, tinted.Material, tinted.Colour) = (CreateMesh(sprite), new Material(Tint), picture.Colour);
            (tinted.SortingLayer, tinted.Order) = (picture.SortingLayer, picture.Order);
            tinted.Material.Set("page", sprite.Page);
            tinted.Material.Set("change", new Vector3(hue, saturation, value));
            picture.IsSwitchedOn = false;
        }

        Destroy();
    }

    private static Mesh CreateMesh(Sprite sprite)
    {
        var size = sprite.Size / UiCanvas.UnitsAWorldUnit;
        // Runs round from the left bottom corner, an order that Triangles relies on. A pivot of
        // (0.5, 0.5) puts the corners half a size to each side.
        Vector2[] corners = [Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY];
        return new Mesh
        {
            Positions = [.. corners.Select(corner => new Vector3((corner - sprite.Pivot) * size, 0))],
            Sources = [.. corners.Select(corner => sprite.Source.Corner + sprite.Source.Size * new Vector2(corner.X, 1 - corner.Y))],
            Inks = [Ink.White, Ink.White, Ink.White, Ink.White],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
    }
}
