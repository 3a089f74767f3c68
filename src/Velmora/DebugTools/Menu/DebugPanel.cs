/*
 * Counts frames and about twice a second writes the rate to a label.
 */
using System.Globalization;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;

namespace Velmora.DebugTools.Menu;

/// <summary>Shows how many frames a second the game reaches.</summary>
public sealed class DebugPanel : StageletBehaviour, IUiElement, IEveryFrame
{
    private const double m_UpdateShowDeltaTime = .5;

    private double m_LastUpdateShowTime;
    private int m_FrameUpdate;

    public void EveryFrame()
    {
        m_FrameUpdate++;
        // Dividing by the time really passed keeps the rate right when the interval overruns: 31
        // frames in 0.52 s show 60.
        double elapsed = Clock.RealNow - m_LastUpdateShowTime;
        if (elapsed >= m_UpdateShowDeltaTime)
        {
            Node.Get<Label>("TextFPS").Text = Math.Round(m_FrameUpdate / elapsed).ToString(CultureInfo.InvariantCulture);
            (m_FrameUpdate, m_LastUpdateShowTime) = (0, Clock.RealNow);
        }
    }

    /// <summary>
    /// Without this the first interval would be measured from 0.
    /// </summary>
    protected override void OnStart() => m_LastUpdateShowTime = Clock.RealNow;
}
