using System.Numerics;
using Ostrel.Scenes;
using Ostrel.Templates;

namespace Velmora.Spare;

/// <summary>A place in a room, and the furniture of which one piece can stand there.</summary>
public sealed class PositionSlots : StageletBehaviour, IUiElement
{
    public const int NOTHING = -1;

    private Scenode? m_CurrentObj;

    public List<Furniture> m_Slots = [];

    /// <summary>Shown while nothing stands there.</summary>
    public Scenode? m_TipPlane;

    public int m_CurrentIndex { get; private set; } = NOTHING;

    /// <param name="index">Which piece, or <see cref="NOTHING"/>. One that there isn't changes nothing.</param>
    public void ChooseFurniture(int index)
    {
        if (index == m_CurrentIndex || index < NOTHING || index >= m_Slots.Count)
        {
            return;
        }

        m_CurrentObj.Alive()?.Destroy();
        m_CurrentObj = index == NOTHING ? null : Place(m_Slots[index]);
        m_CurrentIndex = index;
        m_TipPlane.Alive()?.SetActive(index == NOTHING);
    }

    private Scenode Place(Furniture piece)
    {
        var copy = piece.Node.Instantiate(Node);
        var turn = piece.m_Rotation * (MathF.PI / 180);
        copy.Transform.LocalPosition = piece.m_Offset;
        copy.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
        return copy;
    }
}
