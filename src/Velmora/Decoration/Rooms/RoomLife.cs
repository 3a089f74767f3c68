using System.Numerics;
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Models;
using Ostrel.Scenes;

namespace Velmora.Decoration.Rooms;

/// <summary>
/// Plays what goes on at the furniture of a room, on the object of an <see cref="EffectField"/>: a fire glows and a kettle steams for as
/// long as they stand there, wherever the eye flies. A cell is a metre.
/// </summary>
public sealed class RoomLife : StageletBehaviour, IAfterUpdates
{
    /// <summary>So far before its place an effect is seen, in metres, or the piece that it belongs to would hide it.</summary>
    private const float Depth = .3f;

    private readonly List<(Piece Piece, Loop Loop, EffectHandle Effect)> playing = [];
    private IReadOnlyList<LitPiece> seen = [];

    /// <summary>Where the furniture is seen.</summary>
    public RoomView? Room { get; set; }

    public void AfterUpdates()
    {
        if (Room.Alive() is not { } room)
        {
            return;
        }

        var field = Node.Get<EffectField>();
        if ((room.Diorama?.Pieces ?? []) is var pieces && pieces != seen)
        {
            Follow(field, pieces);
        }

        var aside = Vector3.Normalize(Vector3.Cross(room.Eye.Forward, Vector3.UnitY));
        foreach (var (piece, loop, effect) in playing)
        {
            var spot = room.Carry(piece, loop.Position);
            var place = room.ToWorld(spot);
            float metre = Vector3.Distance(place, room.ToWorld(spot + aside));
            float distance = room.GetDistance(spot - room.Eye.Forward * Depth);
            field.Move(effect, new Vector2(place.X, place.Y), metre * loop.Scale, distance);
        }
    }

    protected override void OnDisable()
    {
        playing.Clear();
        seen = [];
    }

    /// <summary>Begins at what is new there, and ends with what has gone.</summary>
    private void Follow(EffectField field, IReadOnlyList<LitPiece> pieces)
    {
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            if (!pieces.Any(lit => lit.Piece == playing[i].Piece))
            {
                field.Stop(playing[i].Effect);
                playing.RemoveAt(i);
            }
        }

        foreach (var piece in pieces.Select(static lit => lit.Piece).Except(seen.Select(static lit => lit.Piece)))
        {
            playing.AddRange(piece.Geometry.Loops.Select(loop => (piece, loop, Play(loop))));
        }

        seen = pieces;

        // They have been going on for a while, and no two of them alike.
        EffectHandle Play(Loop loop) => field.Play(loop.Effect, new Cue(Vector2.Zero) { Delay = -Dice.Range(10f, 20f) });
    }
}
