using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.Dioramas;

/// <summary>The next picture. It is drawn a little in each frame, while the last one is still seen.</summary>
internal sealed class Draft(Look look, PictureLayer layer, DioramaPainter painter)
{
    /// <summary>The longest side of what is drawn in one step.</summary>
    private const int TileSize = 384;

    private readonly Queue<(Action<IGraphics> Run, bool IsLong)> _steps = new();
    private int _count;

    public Look Look => look;

    public PictureLayer Layer => layer;

    public bool IsDone => _steps.Count == 0;

    /// <summary>The share that is done.</summary>
    public float Progress => 1 - _steps.Count / (float)_count;

    /// <summary>Has the driver translate each shader in a step of its own, and find the memory for what comes later.</summary>
    /// <param name="other">A layer as large as this one.</param>
    /// <param name="lifted">The layer of a piece that moves.</param>
    /// <param name="outlined">The layer of a line around a piece.</param>
    public void AddPreparations(PictureLayer other, PictureLayer lifted, PictureLayer outlined)
    {
        AddMemory(other, lifted, outlined);
        foreach (var pattern in look.Pieces.SelectMany(piece => piece.Meshes).Select(mesh => mesh.Pattern).Distinct())
        {
            var example = look.Pieces.First(piece => piece.Meshes.Any(mesh => mesh.Pattern == pattern));
            var pixel = Crop.ToPixels(new Area(look.GetPixels(example.Piece.Extent).Centre, Vector2.One), other.Pixels);
            Add(graphics => painter.Draw(graphics, other, look, pixel, [example]), isLong: true);
        }

        var smallest = look.Pieces.MinBy(static piece => piece.Meshes.Sum(static mesh => mesh.Mesh.Triangles.Length))!;
        var middle = new Area(look.GetPixels(smallest.Piece.Extent).Centre, Vector2.One);
        Add(graphics => painter.DrawAlone(graphics, smallest, Matrix4x4.Identity, Narrow(lifted), look.Shot, other), isLong: true);
        Add(graphics => painter.DrawOutline(graphics, smallest, Narrow(outlined), look.Shot, other), isLong: true);

        PictureLayer Narrow(PictureLayer layer)
        {
            layer.Reserve(look.Size, middle);
            return layer;
        }
    }

    /// <summary>Has the driver find the memory for what comes later.</summary>
    /// <param name="other">A layer as large as the picture.</param>
    /// <param name="lifted">The layer of a piece that moves, with its shade.</param>
    /// <param name="outlined">The layer of a line around a piece.</param>
    public void AddMemory(PictureLayer other, PictureLayer lifted, PictureLayer outlined)
    {
        Reserve(other, look.Pixels);
        Reserve(lifted, new Area(look.Pixels.Corner, new Vector2(3 * TileSize)));
        Reserve(outlined, new Area(look.Pixels.Corner, new Vector2(2 * TileSize)));
    }

    /// <param name="part">What of it is needed.</param>
    public void AddPicture(Area part)
    {
        layer.Reserve(look.Size, part);
        foreach (var tile in Crop.Cut(layer.Pixels, TileSize))
        {
            Add(graphics => painter.Draw(graphics, layer, look, tile, look.Pieces));
        }

        if (look.Occlusion != null)
        {
            foreach (var tile in Crop.Cut(layer.Pixels, 2 * TileSize))
            {
                Add(graphics => painter.DrawOcclusion(graphics, layer, look, tile));
            }
        }
    }

    /// <param name="step">Draws something.</param>
    /// <param name="isLong">Whether it fills a frame.</param>
    public void Add(Action<IGraphics> step, bool isLong = false)
    {
        _steps.Enqueue((step, isLong));
        _count++;
    }

    public void Continue(IGraphics graphics, int steps)
    {
        for (; steps > 0 && _steps.TryDequeue(out var step); steps = step.IsLong ? 0 : steps - 1)
        {
            step.Run(graphics);
        }
    }

    private void Reserve(PictureLayer layer, Area pixels)
    {
        layer.Reserve(look.Size, pixels);
        Add(graphics => layer.Begin(graphics, look.Shot, new Area(pixels.Corner, Vector2.One)), isLong: true);
    }
}
