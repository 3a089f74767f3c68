using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Rooms;

namespace Velmora.Decoration.Home;

/// <summary>The round icons over the spots that can be furnished now. They go along with the room when the window changes.</summary>
public sealed class SpotBubbles : StageletBehaviour, IUiElement, IAfterUpdates
{
    private const string Icons = "Match3Submodule/Export/Texture/public/";
    private const float TimeBetween = .08f;
    private const float FloatHeight = 6;

    /// <summary>What stands along the upper edge, and at both sides below it.</summary>
    private const float BarHeight = 96;
    private const float SideButtonsWidth = 150;
    private const float SideButtonsHeight = 560;

    private static readonly Vector2 Size = new(104, 118);

    private readonly List<Vector2> places = [];
    private readonly List<(Scenode Bubble, int Spot, Vector3 Place)> bubbles = [];

    /// <summary>Called with the spot whose icon is tapped.</summary>
    public Listeners<int> Tapped { get; } = new();

    /// <summary>What they hover over.</summary>
    [RuntimeOnly]
    public RoomView? View { get; set; }

    /// <param name="spot">The spot.</param>
    /// <param name="place">Where it is in the room.</param>
    /// <param name="icon">What is to be done there.</param>
    /// <param name="index">Its place among those that come at once.</param>
    public void Add(int spot, Vector3 place, string icon, int index)
    {
        Remove(spot);
        var bubble = ResourcesManager.Instance.LoadResource<Scenode>(PopWindow.Prefab_Item_Prefix + "BtnPlace")!
            .Instantiate(Node, spot.ToString(CultureInfo.InvariantCulture));
        bubble.Get<Image>("PlaceBg/PlaceIcon").Sprite = ResourcesManager.Instance.LoadResource<Sprite>(Icons + icon);
        bubble.Get<Button>("PlaceBg").Clicked.Add(() => Tapped.Call(spot));
        bubbles.Add((bubble, spot, place));
        bubble.Transform.LocalScale = Vector3.Zero;
        bubble.Transform.ScaleTo(1, .35f, Eases.BackOut).After(index * TimeBetween);
        var face = bubble.Find("PlaceBg").Rect;
        Tweens.Start(face.Node, "place", 2, share => face.AnchoredPosition = new Vector2(0, FloatHeight * share), Eases.ThereAndBack)
            .After(index * TimeBetween).Repeat();
        AfterUpdates();
    }

    public void Remove(int spot)
    {
        int index = bubbles.FindIndex(known => known.Spot == spot);
        if (index >= 0)
        {
            bubbles[index].Bubble.Destroy();
            bubbles.RemoveAt(index);
        }
    }

    public void Clear()
    {
        bubbles.ForEach(static known => known.Bubble.Destroy());
        bubbles.Clear();
    }

    /// <summary>Takes them out of the way, or brings them back.</summary>
    public void Show(bool isShown) => Node.Fade(isShown);

    public void AfterUpdates()
    {
        if (!View.IsAlive() || bubbles.Count == 0)
        {
            return;
        }

        places.Clear();
        foreach (var (_, _, place) in bubbles)
        {
            var point = Rect.ToLocal(View.ToWorld(place));
            places.Add(KeepOffEdges(new Vector2(point.X, point.Y)));
        }

        for (int i = 1; i < places.Count; i++)
        {
            for (int other = 0; other < i; other++)
            {
                MakeRoom(i, other);
            }
        }

        for (int i = 0; i < places.Count; i++)
        {
            bubbles[i].Bubble.Rect.AnchoredPosition = places[i];
        }
    }

    /// <summary>Each can be seen, and none lies below the buttons at the sides.</summary>
    private Vector2 KeepOffEdges(Vector2 place)
    {
        var half = Rect.Size / 2;
        float most = half.X - (place.Y > half.Y - SideButtonsHeight ? SideButtonsWidth : 0) - Size.X / 2;
        return new Vector2(Math.Clamp(place.X, -most, most), MathF.Min(place.Y, half.Y - BarHeight - Size.Y));
    }

    /// <summary>Two that would cover each other give way to the sides.</summary>
    private void MakeRoom(int one, int other)
    {
        var distance = places[one] - places[other];
        if (MathF.Abs(distance.X) < Size.X && MathF.Abs(distance.Y) < Size.Y)
        {
            var way = new Vector2((Size.X - MathF.Abs(distance.X)) / 2 * (distance.X < 0 ? -1 : 1), 0);
            places[one] = KeepOffEdges(places[one] + way);
            places[other] = KeepOffEdges(places[other] - way);
        }
    }
}
