using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.Text;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Widgets;
using Velmora.Board.Cells;
using Velmora.Board.View;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.Economy.Wallet;
using Velmora.Level.Session;
using Velmora.Level.Taps;

namespace Velmora.Level.Boosters;

/// <summary>
/// While the player aims a booster: darkens all but the board, lights what can be hit there, and tells in place of moves and goals what to do.
/// </summary>
public sealed class BoosterTip : StageletBehaviour, IUiElement, IEveryFrame
{
    private const float Darkness = .62f;
    private const float ShowTime = .3f;
    private const float HideTime = .2f;

    /// <summary>What stands before the dark, from back to front.</summary>
    private const int DarkLift = 1;
    private const int PanelLift = 2;
    private const int DogLift = 4;

    /// <summary>From where the sentence comes: in a wide window from the left, else from above.</summary>
    private static readonly Vector2 WideStart = new(-460, 0);
    private static readonly Vector2 TallStart = new(0, 270);

    private Image maskImage = null!;
    private bool? isArrangedWide;
    private Vector2? place;

    /// <summary>Whether the board is lit, and for which cell under the pointer.</summary>
    private bool isLit;
    private Slot? pointed;

    /// <summary>Holds the booster's name, picture and sentence.</summary>
    public Scenode titleContainer = null!;

    /// <summary>He looks on.</summary>
    public Scenode dog = null!;

    /// <summary>Whether a booster is aimed.</summary>
    public bool selected { get; private set; }

    public void EveryFrame()
    {
        Arrange(UiCanvas.IsWide(Rect.Size));
        if (selected && (BoosterAssistant.main.currentLogic ?? SessionInfo.current.mBooster.FirstOrDefault()) is IMultipleUseBooster booster)
        {
            var cell = ControlAssistant.main.GetSlotFromTouch();
            if (!isLit || !ReferenceEquals(cell, pointed))
            {
                (isLit, pointed) = (true, cell);
                Light(booster, cell);
            }
        }
    }

    protected override void OnCreate()
    {
        maskImage = Node.Get<Image>("Image");
        maskImage.Node.Lift = DarkLift;
        titleContainer.Lift = PanelLift;
        EventManager.Subscribe(EventManagerType.BoosterSelected, Show);
        EventManager.Subscribe(EventManagerType.BoosterLaunch, Hide);
        EventManager.Subscribe(EventManagerType.BoosterCancle, Hide);
        EventManager.Subscribe(EventManagerType.BoosterOver, Hide);
    }

    protected override void OnDestroy()
    {
        EventManager.Unsubscribe(EventManagerType.BoosterSelected, Show);
        EventManager.Unsubscribe(EventManagerType.BoosterLaunch, Hide);
        EventManager.Unsubscribe(EventManagerType.BoosterCancle, Hide);
        EventManager.Unsubscribe(EventManagerType.BoosterOver, Hide);
    }

    /// <summary>Lights all that can be hit, and frames what a click on the cell would hit.</summary>
    private static void Light(IMultipleUseBooster booster, Slot? pointed)
    {
        var scope = pointed != null && booster.IsTarget(pointed) ? booster.GetScope(pointed) : [];
        bool isOne = scope.Count == 1;
        foreach (var cell in Slot.allActive.Values)
        {
            if (isOne ? ReferenceEquals(cell, scope[0].main) : scope.Contains(cell))
            {
                cell.Highlight(isWhole: isOne);
            }
            else if (ReferenceEquals(cell, cell.main) && booster.IsTarget(cell))
            {
                cell.Highlight(isWhole: true, isSoft: true);
            }
            else
            {
                cell.Unlight();
            }
        }
    }

    /// <summary>In a wide window all stands in the middle, and the plate with the level over the panel's edge.</summary>
    private void Arrange(bool isWide)
    {
        if (isArrangedWide == isWide)
        {
            return;
        }

        isArrangedWide = isWide;
        if (place != null)
        {
            // It was on its way to where it stands in the other shape.
            titleContainer.Get<WidePlace>().Set(isWide);
            place = titleContainer.Rect.AnchoredPosition;
            titleContainer.Rect.SlideTo(place.Value, 0).Finish();
        }

        titleContainer.Get<Label>("title").Align = titleContainer.Get<Label>("description").Align = isWide ? HorizontalAlignment.Centre : HorizontalAlignment.Left;
        foreach (string name in (ReadOnlySpan<string>)["LevelPlate", "LevelText"])
        {
            titleContainer.Parent!.Find("content").Find(name).Lift = isWide ? PanelLift + 1 : 0;
        }
    }

    private void Show(object? packageId)
    {
        if (packageId is not int id || TableManager.Instance.GetTableByID<TableMShop>(id) is not { } package)
        {
            return;
        }

        selected = true;
        titleContainer.Get<Label>("title").Text = LocaleConfigManager.Instance.GetLocalizedString(package.name);
        titleContainer.Get<Label>("description").Text = LocaleConfigManager.Instance.GetLocalizedString(package.use_des);
        titleContainer.Get<Image>("boosterIcon").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(int.Parse(package.itemID, System.Globalization.CultureInfo.InvariantCulture));
        titleContainer.SetActive(true);
        maskImage.Node.SetActive(true);
        dog.Lift = DogLift;
        GameCamera.main.BoosterTipRank();
        FadeTo(Darkness, ShowTime);

        place ??= titleContainer.Rect.AnchoredPosition;
        titleContainer.Rect.AnchoredPosition = place.Value + GetStart();
        titleContainer.Rect.SlideTo(place.Value, ShowTime, Eases.BackOut).Then(() => place = null);
    }

    private void Hide(object? arg)
    {
        if (!selected)
        {
            return;
        }

        (selected, isLit) = (false, false);
        foreach (var cell in Slot.all.Values)
        {
            cell.Unlight();
        }

        place ??= titleContainer.Rect.AnchoredPosition;
        titleContainer.Rect.SlideTo(place.Value + GetStart(), HideTime, Eases.In);
        FadeTo(0, HideTime).Then(() =>
        {
            (titleContainer.Rect.AnchoredPosition, place) = (place!.Value, null);
            titleContainer.SetActive(false);
            maskImage.Node.SetActive(false);
            dog.Lift = 0;
            GameCamera.main.ResetRank();
        });
    }

    private Tween FadeTo(float darkness, float seconds)
    {
        float start = maskImage.Alpha;
        return Tweens.Start(maskImage, "dark", seconds, share => maskImage.Alpha = start + (darkness - start) * share);
    }

    private Vector2 GetStart() => UiCanvas.IsWide(Rect.Size) ? WideStart : TallStart;
}
