/*
 * Renders lit pieces into picture layers that the caller has reserved. A picture comes about in
 * two steps on the same layer: Draw lays down the pieces, then DrawOcclusion darkens creases from
 * the distances found there. DrawAlone and DrawOutline fill a cutout's own layer instead and
 * compare it with the distances of the picture behind, so that picture has to be drawn before.
 * Materials are made on first use and kept, and all surfaces share the maps and directions of
 * Shadows.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Scenes;

namespace Ostrel.Dioramas;

/// <summary>Draws lit models with their shadows.</summary>
internal sealed class DioramaPainter
{
    private const float OutlineWidth = .022f;

    private readonly Material _distances = new(DioramaShaders.Main.Distances) { HasDepth = true };
    private readonly Material _inside = new(DioramaShaders.Main.Outline) { HasDepth = true };
    private readonly Material _outline = new(DioramaShaders.Main.Outline) { HasDepth = true };
    /// <summary>
    /// Indexed by the number of the pattern, so the values of the enum have to run from 0 without
    /// gaps.
    /// </summary>
    private readonly Material?[] _surfaces = new Material?[Enum.GetValues<Pattern>().Length];

    private readonly Mesh _sheet = new()
    {
        Positions = [new Vector3(-1, -1, 0), new Vector3(1, -1, 0), new Vector3(1, 1, 0), new Vector3(-1, 1, 0)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };

    /// <summary>
    /// Only the last occlusion is remembered; another one replaces it together with its material.
    /// </summary>
    private (Occlusion? Occlusion, Material Material) _creases;

    public DioramaPainter(Quality quality)
    {
        Shadows = new Shadows(quality == Quality.Low ? ShadowMap.UsualSize / 2 : ShadowMap.UsualSize);
        _inside.Set("width", 0f);
        _outline.Set("width", OutlineWidth);
    }

    public Shadows Shadows { get; }

    /// <summary>Draws a part of a picture anew.</summary>
    /// <param name="graphics">The graphics card.</param>
    /// <param name="layer">Holds the picture.</param>
    /// <param name="look">What it shows.</param>
    /// <param name="part">The part, in pixels.</param>
    /// <param name="pieces">The pieces that are drawn, but for the one that the look leaves out.</param>
    public void Draw(IGraphics graphics, PictureLayer layer, in Look look, Area part, IReadOnlyList<LitPiece> pieces)
    {
        if (part.IsEmpty)
        {
            return;
        }

        layer.Begin(graphics, look.Shot, part);

        // Furniture first: what it hides of walls and floor is never worked out.
        for (int i = pieces.Count - 1; i >= 0; i--)
        {
            // A piece is skipped when the pixels of its extent miss the part, so an extent has to
            // enclose everything its meshes draw. When the look leaves nothing out, Without is
            // null and the first test lets every piece pass.
            if (pieces[i].Piece != look.Without && look.GetPixels(pieces[i].Piece.Extent).Overlaps(part))
            {
                Draw(graphics, pieces[i], Matrix4x4.Identity);
            }
        }
    }

    /// <summary>Draws a piece, where nothing hides it, into a layer of its own.</summary>
    public void DrawAlone(IGraphics graphics, LitPiece piece, Matrix4x4 move, PictureLayer layer, in Shot shot, PictureLayer behind, Shade? shade = null)
    {
        layer.Begin(graphics, shot, layer.Pixels);
        SetBehind(_distances, layer, behind);
        // The order counts: first the distances of the picture behind, then the shade, and the
        // piece last, over its own shade.
        graphics.DrawMesh(_sheet, _distances, Matrix4x4.Identity, Ink.White);
        if (shade is { Opacity: > 0 })
        {
            graphics.DrawMesh(shade.Mesh, shade.Material, shade.Place, Ink.Lerp(default, Ink.White, shade.Opacity));
        }

        Draw(graphics, piece, move);
    }

    /// <summary>Draws the shade of creases over an area. What is around it has to be finished, too.</summary>
    public void DrawOcclusion(IGraphics graphics, PictureLayer layer, in Look look, Area part)
    {
        if (look.Occlusion is not { } occlusion || part.IsEmpty)
        {
            return;
        }

        if (_creases.Occlusion != occlusion)
        {
            _creases = (occlusion, new Material(occlusion.CreateShader()));
        }

        var creases = _creases.Material;
        layer.BeginFlat(graphics, part);
        creases.Set("distances", layer.Distances!);
        creases.Set("range", new Vector2(look.Shot.Near, look.Shot.Far));
        // The last pixel that may be read: a layer 640 wide gives 639.
        creases.Set("most", layer.Pixels.Size - Vector2.One);
        // Turns the unit of the shot into one for the layer's pixels: with a shot 1000 wide and a
        // whole picture of 2000, it is halved.
        creases.Set("unit", look.Shot.Unit * look.Shot.Size.X / layer.Whole.X);
        creases.Set("radius", occlusion.Radius);
        creases.Set("relief", occlusion.Relief);
        creases.Set("bias", occlusion.Bias);
        creases.Set("grain", occlusion.Grain);
        if (occlusion.BiasPage != null)
        {
            // Leaving it out can't keep the page of another occlusion, as this material was made
            // for this one alone.
            creases.Set("biasPage", occlusion.BiasPage);
        }

        // The strength becomes the alpha, cut to a whole number: .5 gives 127.
        graphics.DrawMesh(_sheet, creases, Matrix4x4.Identity, new Ink(255, 255, 255, (byte)(occlusion.Strength * 255)));
    }

    /// <summary>Draws a line around a piece into a layer of its own.</summary>
    public void DrawOutline(IGraphics graphics, LitPiece piece, PictureLayer layer, in Shot shot, PictureLayer behind)
    {
        layer.Begin(graphics, shot, layer.Pixels);
        // The pass without width goes over all meshes before the wide one starts, so the line of
        // one mesh finds the shape of the whole piece already drawn.
        foreach (var material in (ReadOnlySpan<Material>)[_inside, _outline])
        {
            SetBehind(material, layer, behind);
            foreach (var (_, mesh) in piece.Meshes)
            {
                graphics.DrawMesh(mesh, material, Matrix4x4.Identity, Ink.White);
            }
        }
    }

    /// <summary>
    /// The two layers may differ in detail and in the part they hold. A pixel p of the layer lies
    /// at p * scale + corner in the one behind: with wholes 1000 and 2000 wide and corners at 300
    /// and 100, scale is 2 and corner is 300 * 2 - 100 = 500.
    /// </summary>
    private static void SetBehind(Material material, PictureLayer layer, PictureLayer behind)
    {
        var scale = behind.Whole / layer.Whole;
        material.Set("behind", behind.Distances!);
        material.Set("scale", scale);
        material.Set("corner", layer.Pixels.Corner * scale - behind.Pixels.Corner);
        material.Set("size", behind.Pixels.Size);
    }

    private void Draw(IGraphics graphics, LitPiece piece, Matrix4x4 move)
    {
        foreach (var (pattern, mesh) in piece.Meshes)
        {
            graphics.DrawMesh(mesh, GetSurface(pattern), move, Ink.White);
        }
    }

    private Material GetSurface(Pattern pattern)
    {
        if (_surfaces[(int)pattern] is { } known)
        {
            return known;
        }

        var material = new Material(DioramaShaders.Main.GetSurface(pattern)) { HasDepth = true, IsTwoSided = false };
        // Handed over once, when a pattern is first drawn, and not again for later frames.
        material.Set("sunDir", Shadows.Sun.Direction);
        material.Set("windowDir", Shadows.Window.Direction);
        material.Set("sunView", Shadows.Sun.Matrix);
        material.Set("windowView", Shadows.Window.Matrix);
        material.Set("sunMap", Shadows.Sun.Distances);
        material.Set("windowMap", Shadows.Window.Distances);
        return _surfaces[(int)pattern] = material;
    }
}
