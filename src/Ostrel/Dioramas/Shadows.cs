using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Scenes;

namespace Ostrel.Dioramas;

/// <summary>The shadows of the sun and of the light that comes in through the window.</summary>
internal sealed class Shadows(int size)
{
    private readonly Material _material = new(DioramaShaders.Main.Shadow) { HasDepth = true };

    /// <summary>Where pieces have come or gone since they were drawn; nothing when they are right.</summary>
    private Extent? _changed = new Extent(new Vector3(-9), new Vector3(9));

    public ShadowMap Sun { get; } = new(Sunlight.Direction, size);

    public ShadowMap Window { get; } = new(new Vector3(-1.5f, 1.1f, -.45f), size);

    public bool AreRight => _changed == null;

    /// <summary>Corrects them at once if that is little work. The rest waits for the next draft.</summary>
    public void Follow(IGraphics graphics, Diorama diorama, Extent changed)
    {
        float most = size * size / 4f;
        changed = changed.Include(_changed ?? Extent.Nothing);
        _changed = changed;
        Area sun = Sun.GetPixels(changed), window = Window.GetPixels(changed);
        if (sun.Size.X * sun.Size.Y < most && window.Size.X * window.Size.Y < most)
        {
            Draw(graphics, Sun, sun, diorama.Pieces);
            Draw(graphics, Window, window, AddBlind(diorama));
            _changed = null;
        }
    }

    /// <summary>Has them corrected step by step.</summary>
    public void AddTo(Draft draft, Diorama diorama)
    {
        if (_changed is { } changed)
        {
            AddTo(draft, Sun, changed, diorama.Pieces);
            AddTo(draft, Window, changed, AddBlind(diorama));
            draft.Add(_ => _changed = null);
        }
    }

    /// <summary>Gives their memory back.</summary>
    public void Clear()
    {
        Sun.Clear();
        Window.Clear();
    }

    /// <summary>A piece with the floor onto which it throws its shadows.</summary>
    public Extent GetReach(Extent piece)
    {
        var reach = piece;
        foreach (var map in (ReadOnlySpan<ShadowMap>)[Sun, Window])
        {
            var way = map.Direction * (piece.High.Y / map.Direction.Y);
            reach = reach.Include((piece.Low with { Y = piece.High.Y }) - way).Include(piece.High - way);
        }

        return reach;
    }

    private static IReadOnlyList<LitPiece> AddBlind(Diorama diorama) =>
        diorama.LitBlind == null ? diorama.Pieces : [.. diorama.Pieces, diorama.LitBlind];

    private void AddTo(Draft draft, ShadowMap map, Extent changed, IReadOnlyList<LitPiece> pieces)
    {
        foreach (var tile in Crop.Cut(map.GetPixels(changed), size / 2))
        {
            draft.Add(graphics => Draw(graphics, map, tile, pieces));
        }
    }

    private void Draw(IGraphics graphics, ShadowMap map, Area part, IReadOnlyList<LitPiece> pieces)
    {
        if (part.IsEmpty)
        {
            return;
        }

        map.Begin(graphics, part);
        foreach (var piece in pieces)
        {
            if (map.GetPixels(piece.Piece.Extent).Overlaps(part))
            {
                foreach (var (_, mesh) in piece.Meshes)
                {
                    graphics.DrawMesh(mesh, _material, Matrix4x4.Identity, Ink.White);
                }
            }
        }
    }
}
