using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.ClientCore.Resources;

namespace Velmora.AppShell.Ads;

/// <summary>Shows one room after the other: how it was found and, as an edge of light sweeps over it, how it can be. Meanwhile the eye comes slowly nearer.</summary>
internal sealed class MakeOver
{
    public const string Pictures = "ResCommon/Export/TextureRes/TestAds/";

    /// <summary>Seconds for each room.</summary>
    public const float Length = 5;

    private const float SweepStart = 1.1f;
    private const float SweepEnd = 2.5f;
    private const float Fade = .35f;
    private const float Approach = .09f;

    /// <summary>What room and words need side by side. In narrower windows they are smaller.</summary>
    private const float WideWidth = 1760;

    private static readonly string[] Names = ["living-room", "kitchen", "winter-garden"];

    private readonly Scenode room;
    private readonly (Sprite? Old, Sprite? New)[] pairs;
    private readonly UiGroup group;

    /// <param name="room">Where they stand.</param>
    /// <param name="count">How many. The last one stays.</param>
    public MakeOver(Scenode room, int count)
    {
        this.room = room;
        group = room.GetOrAdd<UiGroup>();
        int first = Dice.Range(0, Names.Length);
        pairs = [.. Enumerable.Range(first, count).Select(static number => Load(Names[number % Names.Length]))];
        Show(0);
    }

    public IEnumerable<Sprite?> Sprites => pairs.SelectMany(static pair => (Sprite?[])[pair.Old, pair.New]);

    public void Show(float time)
    {
        time = MathF.Min(time, pairs.Length * Length - Fade);
        var pair = pairs[(int)(time / Length)];
        float age = time % Length;
        float swept = Eases.InOut(Math.Clamp((age - SweepStart) / (SweepEnd - SweepStart), 0, 1));
        var size = room.Rect.Size;
        Place("Old", pair.Old, size);
        Place("Wipe/New", pair.New, size);
        room.Find("Wipe").Rect.SizeDelta = size with { X = size.X * swept };

        var edge = room.Get<Image>("Edge");
        edge.Rect.AnchoredPosition = new Vector2(size.X * swept, 0);
        edge.Alpha = MathF.Sin(swept * MathF.PI);
        var screen = room.Parent!.Rect.Size;
        bool isWide = UiCanvas.IsWide(screen);
        float fit = isWide ? 1 : MathF.Min(screen.Y / UiCanvas.DesignSize.Y, 1);
        room.Parent.Transform.LocalScale = new Vector3(isWide ? MathF.Min(screen.X / WideWidth, 1) : 1);
        room.Transform.LocalScale = new Vector3(fit * (1 + Approach * age / Length));

        // The first room comes with the screen.
        group.Opacity = MathF.Min(time < Length ? 1 : age / Fade, (Length - age) / Fade);
    }

    private static (Sprite? Old, Sprite? New) Load(string name) => (
        ResourcesManager.Instance.LoadResource<Sprite>($"{Pictures}{name}-old"),
        ResourcesManager.Instance.LoadResource<Sprite>($"{Pictures}{name}-new"));

    private void Place(string name, Sprite? sprite, Vector2 size)
    {
        var image = room.Get<Image>(name);
        image.Sprite = sprite;
        image.Rect.SizeDelta = size;
    }
}
