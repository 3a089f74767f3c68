using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;

namespace Ostrel.Rooms;

/// <summary>All that stands in a room.</summary>
internal sealed class RoomContents
{
    private readonly RoomPlan _plan;
    private readonly Palette _palette;
    private readonly LightBaker _baker;
    private readonly RoomPiece?[] _places;

    public RoomContents(RoomPlan plan, Palette palette)
    {
        (_plan, _palette) = (plan, palette);
        _baker = new LightBaker(palette, RoomPainter.SunDirection);
        _places = new RoomPiece?[plan.Models.Count + plan.Spots.Count];
        for (int i = 0; i < plan.Models.Count; i++)
        {
            _places[i] = new RoomPiece(plan.Models[i].Name, plan.Models[i], Matrix4x4.Identity) { IsTarget = false };
        }

        if (plan.Blind != null)
        {
            Blind = new RoomPiece("blind", plan.Blind, Matrix4x4.Identity);
        }
    }

    /// <summary>What stands there, the bare room first.</summary>
    public List<RoomPiece> Pieces { get; } = [];

    /// <summary>Seen only by the light from the window.</summary>
    public RoomPiece? Blind { get; }

    public RoomPiece? TryGet(string spot) => _places[GetIndex(spot)];

    public RoomPiece? Put(string spot, Model? model)
    {
        int index = GetIndex(spot);
        var old = _places[index];
        return _places[index] = model == null
            ? null
            : new RoomPiece(spot, model, _plan.Spots[index - _plan.Models.Count].Place) { IsTarget = old?.IsTarget ?? true };
    }

    /// <summary>Works out the shapes and the light of what is new.</summary>
    public void Refresh()
    {
        Pieces.Clear();
        Pieces.AddRange(_places.OfType<RoomPiece>());
        Parallel.ForEach(Pieces, piece => piece.GetShape(_palette));
        _baker.Bake(Pieces.ConvertAll(piece => piece.GetShape(_palette)));
        Parallel.ForEach(Pieces, piece => piece.Light(_palette));
        Blind?.Light(_palette);
    }

    public Piece GetShape(RoomPiece piece) => piece.GetShape(_palette);

    /// <summary>The nearest spot that a ray meets.</summary>
    public string? TryPick(Ray ray)
    {
        string? found = null;
        float nearest = float.PositiveInfinity;
        foreach (var piece in _places)
        {
            if (piece is { IsTarget: true } && piece.GetShape(_palette).Trace(ray, nearest) is var distance && distance < nearest)
            {
                (found, nearest) = (piece.Name, distance);
            }
        }

        return found;
    }

    private int GetIndex(string spot)
    {
        for (int i = 0; i < _plan.Spots.Count; i++)
        {
            if (_plan.Spots[i].Name == spot)
            {
                return _plan.Models.Count + i;
            }
        }

        throw new KeyNotFoundException($"The room has no spot '{spot}'.");
    }
}
