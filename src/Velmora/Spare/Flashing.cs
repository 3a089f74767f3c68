using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Velmora.Spare;

/// <summary>Lets a mesh glow green, brighter and darker in turn.</summary>
public sealed class Flashing : StageletBehaviour, IEveryFrame
{
    private static readonly Colour Green = new(0, 255, 0);

    private MeshVisual? m_Mat;
    private float m_Timer;

    /// <summary>Seconds until it is brightest, and as many until it is dark again.</summary>
    public float m_FlashSpeed = .5f;
    public float m_MaxLightness = .5f;

    public void EveryFrame()
    {
        m_Timer = (m_Timer + Clock.Step) % (2 * m_FlashSpeed);
        if (m_Mat.IsAlive())
        {
            m_Mat.Colour = Green.WithAlpha((1 - MathF.Abs(m_Timer / m_FlashSpeed - 1)) * m_MaxLightness);
        }
    }

    protected override void OnStart() => m_Mat = Node.TryGet<MeshVisual>();
}
