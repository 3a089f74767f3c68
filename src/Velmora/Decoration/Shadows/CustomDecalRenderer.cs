using Ostrel.Dioramas;
using Ostrel.Models;
using Ostrel.Scenes;
using Velmora.Decoration.Rooms;

namespace Velmora.Decoration.Shadows;

/// <summary>
/// Builds the shadows of new furniture, on the object of a room's view. A piece has one where nothing stood before, from its fall until
/// the room's own light is known.
/// </summary>
public sealed class CustomDecalRenderer : StageletBehaviour, IAfterUpdates
{
    private readonly List<(Decal Decal, CoroutineRenderer Build)> running = [];

    /// <summary>Builds the shadow of a piece, and again those that are being built and fall on it.</summary>
    public void SetShadow(Piece piece)
    {
        Piece[] pieces = [.. Node.Get<RoomView>().Diorama!.Pieces.Select(static lit => lit.Piece)];
        running.RemoveAll(one => one.Decal.m_Target == piece || !pieces.Contains(one.Decal.m_Target));
        var affected = DecalUtils.GetAffectedDecal(piece, running.Select(static one => one.Decal)).ToList();
        running.RemoveAll(one => affected.Contains(one.Decal));
        foreach (var decal in affected.Append(Decal.Under(piece)))
        {
            running.Add((decal, new CoroutineRenderer(decal, pieces)));
        }
    }

    public void StopRender() => running.Clear();

    public void AfterUpdates()
    {
        for (int i = running.Count - 1; i >= 0; i--)
        {
            var (decal, build) = running[i];
            if (!build.Step())
            {
                running.RemoveAt(i);
                Node.Get<RoomView>().Underlay(decal.m_Target, new Shade(build.Mesh!, decal.Sprite, decal.Place));
            }
        }
    }
}
