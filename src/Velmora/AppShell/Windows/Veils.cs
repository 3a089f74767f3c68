using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Windows;

/// <summary>
/// Darkens what lies behind windows. However many are open, and while one takes the place of another, the screen behind
/// them all stays equally dark; each window only darkens those below it.
/// </summary>
internal sealed class Veils(Scenode root)
{
    public const float SecondsIn = .2f;
    public const float SecondsOut = PanelMotion.CloseTime;

    private static readonly Colour Shade = Colour.Parse("#1A0E38");

    /// <summary>Those that are seen, from back to front.</summary>
    private readonly List<Veil> veils = [];
    private float darkness;
    private float goal;

    /// <summary>A veil right below a window.</summary>
    public Veil Add(Scenode window, float opacity)
    {
        var image = new Scenode("Veil", root) { Lift = window.Lift - 1 }.Add<Image>();
        (image.Rect.AnchorMin, image.Rect.AnchorMax, image.Rect.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        image.Colour = Shade.WithAlpha(0);
        return new Veil(this, image, opacity);
    }

    public void Enter(Veil veil)
    {
        veils.Remove(veil);
        int index = veils.FindIndex(other => other.Lift > veil.Lift);
        veils.Insert(index < 0 ? veils.Count : index, veil);
    }

    public void Leave(Veil veil)
    {
        veils.Remove(veil);
        Refresh(SecondsOut);
        Draw();
    }

    /// <summary>Sets out for the darkness that the open windows ask for.</summary>
    public void Refresh(float seconds)
    {
        float wanted = veils.Where(static veil => veil.IsOpen).Select(static veil => veil.Opacity).DefaultIfEmpty().Max();
        if (wanted != goal)
        {
            goal = wanted;
            float start = darkness;
            Tweens.Start(root, "darkness", seconds, share =>
            {
                darkness = start + (wanted - start) * share;
                Draw();
            }, Eases.Linear);
        }
    }

    /// <summary>Each veil adds to those in front of it what is missing; the last one brings it to the common darkness.</summary>
    public void Draw()
    {
        float above = 0;
        for (int i = veils.Count - 1; i >= 0; i--)
        {
            float wanted = i == 0 ? darkness : MathF.Min(veils[i].Wanted, darkness);
            wanted = MathF.Max(wanted, above);
            veils[i].Alpha = above < 1 ? 1 - (1 - wanted) / (1 - above) : 0;
            above = wanted;
        }
    }
}
