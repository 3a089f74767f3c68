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
    private readonly List<CoroutineRenderer> running = [];

    /// <summary>One for each shadow that isn't finished yet.</summary>
    public IReadOnlyList<CoroutineRenderer> Running => running;

    /// <summary>Builds the shadow of a piece, and again those that are being built and fall on it.</summary>
    public void SetShadow(Piece piece)
    {
        Piece[] pieces = [.. Node.Get<RoomView>().Diorama!.Pieces.Select(static lit => lit.Piece)];
        running.RemoveAll(build => build.m_Decal.m_Target == piece || !pieces.Contains(build.m_Decal.m_Target));
        Decal[] affected = [.. DecalUtils.GetAffectedDecal(piece, running.Select(static build => build.m_Decal))];
        running.RemoveAll(build => affected.Contains(build.m_Decal));
        foreach (var decal in affected.Append(DecalShadowManager.CreateShadow(piece)))
        {
            running.Add(new CoroutineRenderer(decal, pieces));
        }
    }

    public void StopRender() => running.Clear();

    public void AfterUpdates()
    {
        for (int i = running.Count - 1; i >= 0; i--)
        {
            var build = running[i];
            if (!build.Step() && build.m_Decal.Sprite is { IsCompleted: true } sprite)
            {
                running.RemoveAt(i);
                Node.Get<RoomView>().Underlay(build.m_Decal.m_Target, new Shade(build.Mesh!, sprite.GetAwaiter().GetResult(), build.m_Decal.Place));
            }
        }
    }
}
