using System.Numerics;
using Ostrel.Dioramas;
using Ostrel.Models;

namespace Velmora.Decoration.Rooms;

/// <summary>A room with its furniture. Workers can prepare it before anything shows it, and what may be exchanged next.</summary>
public sealed class FurnishedRoom
{
    private readonly Surfaces surfaces;
    private readonly Dictionary<string, (RoomSpot Spot, DioramaPlace Place)> spots = [];
    private readonly Dictionary<(string Spot, Model Model), Piece> pieces = [];

    public FurnishedRoom(RoomPlan plan, Surfaces surfaces)
    {
        (Plan, this.surfaces) = (plan, surfaces);
        Diorama = new Diorama { Blind = plan.Blind == null ? null : new Piece("blind", plan.Blind, Matrix4x4.Identity, surfaces) };
        foreach (var model in plan.Models)
        {
            Diorama.AddPlace(model.Name, new Piece(model.Name, model, Matrix4x4.Identity, surfaces));
        }

        foreach (var spot in plan.Spots)
        {
            var place = Diorama.AddPlace(spot.Name);
            place.IsTarget = true;
            spots.Add(spot.Name, (spot, place));
        }
    }

    public RoomPlan Plan { get; }

    public Diorama Diorama { get; }

    /// <summary>Begins to prepare what stands there now. <see cref="Diorama.IsReady"/> and <see cref="Diorama.Progress"/> tell how far that is.</summary>
    public void Prepare() => Diorama.Advance();

    /// <summary>Places a model at a spot, or none; another one that stands there goes.</summary>
    public void Put(string spot, Model? model) => GetPlace(spot).Piece = model == null ? null : GetPiece(spot, model);

    /// <summary>Has the styles prepared among which the player chooses now; those of other spots are forgotten.</summary>
    public void Expect(string spot, IEnumerable<Model> models)
    {
        foreach (var (key, piece) in pieces)
        {
            if (GetPlace(key.Spot).Piece != piece)
            {
                pieces.Remove(key);
            }
        }

        GetPlace(spot).Expect(models.Select(model => GetPiece(spot, model)));
    }

    /// <summary>Whether what stands at a spot can be picked; if not, what is behind it can.</summary>
    public void SetTarget(string spot, bool isTarget) => GetPlace(spot).IsTarget = isTarget;

    internal DioramaPlace GetPlace(string spot) =>
        spots.TryGetValue(spot, out var found) ? found.Place : throw new KeyNotFoundException($"The room has no spot '{spot}'.");

    private Piece GetPiece(string spot, Model model) =>
        pieces.TryGetValue((spot, model), out var piece) ? piece : pieces[(spot, model)] = new Piece(spot, model, spots[spot].Spot.Place, surfaces);
}
