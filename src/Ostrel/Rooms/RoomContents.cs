/*
 * Holds the pieces of a room in one array of places: the plan's fixed models first, then one place
 * for each spot. Put and SetTarget change places by spot name, and TryPick sees that at once.
 * Pieces, however, is a snapshot that only Refresh renews, so call Refresh after a Put. The blind
 * stands outside the array, so it is neither baked with the others nor picked.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;

namespace Ostrel.Rooms;

/// <summary>All that stands in a room.</summary>
internal sealed class RoomContents
{
    private readonly RoomPlan _plan;
    private readonly Surfaces _surfaces;
    private readonly LightBaker _baker;
    /// <summary>
    /// With 2 models and 3 spots it has 5 places, and the second spot is at index 3. Null marks an
    /// empty spot.
    /// </summary>
    private readonly RoomPiece?[] _places;
    private readonly bool[] _isTarget;

    public RoomContents(RoomPlan plan, Surfaces surfaces)
    {
        (_plan, _surfaces) = (plan, surfaces);
        _baker = new LightBaker(surfaces, RoomPainter.SunDirection);
        _places = new RoomPiece?[plan.Models.Count + plan.Spots.Count];
        _isTarget = new bool[_places.Length];
        // Fixed models stay false for good, since SetTarget reaches spots only; a pick therefore
        // passes through them.
        _isTarget.AsSpan(plan.Models.Count).Fill(true);
        for (int i = 0; i < plan.Models.Count; i++)
        {
            _places[i] = new RoomPiece(plan.Models[i].Name, plan.Models[i], Matrix4x4.Identity);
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

    public void Put(string spot, Model? model)
    {
        int index = GetIndex(spot);
        _places[index] = model == null ? null : new RoomPiece(spot, model, _plan.Spots[index - _plan.Models.Count].Place);
    }

    public void SetTarget(string spot, bool isTarget) => _isTarget[GetIndex(spot)] = isTarget;

    /// <summary>Works out the shapes and the light of what is new.</summary>
    public void Refresh()
    {
        Pieces.Clear();
        Pieces.AddRange(_places.OfType<RoomPiece>());
        Parallel.ForEach(Pieces, piece => piece.GetShape(_surfaces));
        // The baker gets the shapes of all pieces together, before any piece is lit.
        _baker.Bake(Pieces.ConvertAll(piece => piece.GetShape(_surfaces)));
        Parallel.ForEach(Pieces, piece => piece.Light(_surfaces));
        Blind?.Light(_surfaces);
    }

    public Piece GetShape(RoomPiece piece) => piece.GetShape(_surfaces);

    /// <summary>The nearest spot that a ray meets. Through a window pane it meets nothing, but the window is meant.</summary>
    public string? TryPick(Ray ray)
    {
        string? found = null, around = null;
        float nearest = float.PositiveInfinity, smallest = float.PositiveInfinity;
        for (int i = 0; i < _places.Length; i++)
        {
            if (!_isTarget[i] || _places[i] is not { } piece)
            {
                continue;
            }

            var shape = piece.GetShape(_surfaces);
            // The nearest hit so far limits the next trace; at equal distance the earlier place
            // wins.
            if (shape.Trace(ray, nearest) is var distance && distance < nearest)
            {
                (found, nearest) = (piece.Name, distance);
            }

            float size = shape.Extent.Size.Length();
            // Fallback for rays that meet no shape: of the boxes hit at any distance the smallest
            // wins, so of sizes 3 and 1.5 the latter.
            if (size < smallest && shape.Extent.IsHit(ray, float.PositiveInfinity))
            {
                (around, smallest) = (piece.Name, size);
            }
        }

        return found ?? around;
    }

    /// <summary>
    /// Letter case counts, and an unknown name throws, even from TryGet.
    /// </summary>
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
