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
    public void Show(bool isShown)
    {
        var group = Node.GetOrAdd<UiGroup>();
        (group.TakesTouches, float from, float to) = (isShown, group.Opacity, isShown ? 1 : 0);
        Tweens.Start(Node, "opacity", .15f, share => group.Opacity = from + (to - from) * share, Eases.Linear);
    }

    public void AfterUpdates()
    {
        foreach (var (bubble, _, place) in bubbles)
        {
            if (View.IsAlive())
            {
                bubble.Transform.Position = View.ToWorld(place);
            }
        }
    }
}
