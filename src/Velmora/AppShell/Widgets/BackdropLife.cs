using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>
/// Plays the effect that bears the name of a backdrop, on the object of an <see cref="EffectField"/>, and shows the field's back layer
/// right on that picture: clouds drift, lamps glow. A cell is a hundred of the picture's units; places count from the left top corner of
/// what a tall window shows.
/// </summary>
public sealed class BackdropLife : StageletBehaviour, IAfterUpdates
{
    /// <summary>So long ago it began: time enough for a cloud to cross the picture.</summary>
    private const float TimeBefore = 800;
    private const float Cell = 100;

    private EffectView? view;
    private Sprite? seen;
    private EffectHandle playing;

    /// <summary>What lies behind everything.</summary>
    public Image? Backdrop { get; set; }

    public void AfterUpdates()
    {
        if (Backdrop.Alive() is not { Sprite: { } picture } backdrop)
        {
            return;
        }

        var field = Node.Get<EffectField>();
        if (!view.IsAlive())
        {
            view = new Scenode("Life", backdrop.Node).Add<EffectView>();
            (view.Field, view.Layers) = (field, EffectLayers.Back);
        }

        if (picture != seen)
        {
            seen = picture;
            field.Stop(playing);
            playing = field.Book?.TryGetEffect(Path.GetFileName(picture.Name)) is { } effect
                ? field.Play(effect, new Cue(Vector2.Zero) { Delay = -TimeBefore })
                : default;
        }

        var area = backdrop.Rect.Rect;
        float unit = area.Size.X / picture.Size.X;
        var corner = new Vector2(area.Corner.X + (area.Size.X - UiCanvas.DesignSize.X * unit) / 2, area.End.Y);
        var place = backdrop.Rect.ToWorld(new Vector3(corner, 0));
        field.Move(playing, new Vector2(place.X, place.Y), Cell * unit / UiCanvas.UnitsAWorldUnit);
    }

    protected override void OnDisable() => seen = null;
}
