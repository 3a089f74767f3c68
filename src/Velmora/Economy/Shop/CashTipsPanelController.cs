/*
 * Plays a brush sound three times while the window explains cash, and closes on its one button.
 */
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Timing;

namespace Velmora.Economy.Shop;

/// <summary>Tells what cash is for.</summary>
public sealed class CashTipsPanelController : PopWindow
{
    /// <summary>
    /// Delays from Show, not from the stroke before: all are scheduled at once, .75 apart.
    /// </summary>
    private static readonly float[] Strokes = [.75f, 1.5f, 2.25f];

    protected override void Initialize() => Node.Get<Button>("ContinueButton/GreenImage").Clicked.Add(CloseButtonClick);

    protected override void Show()
    {
        foreach (float time in Strokes)
        {
            TimeSheduler.Schedule(this, time, static () => TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.Brush_Sound_ID));
        }
    }
}
