using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Chapters;

namespace Velmora.Decoration.Home;

/// <summary>The panel with the styles of a spot, its name and its price.</summary>
public sealed class StylePicker : StageletBehaviour, IUiElement
{
    private const string Pictures = "ResCommon/Export/TextureRes/Item/";
    private const string Icons = "Match3Submodule/Export/Texture/public/";

    /// <summary>For a price that the player hasn't got.</summary>
    private static readonly Colour TooDear = new(255, 217, 64);

    private readonly Dictionary<int, Scenode> cards = [];
    private Scenode board = null!;
    private Tween? leaving;
    private bool hasCross = true;

    /// <summary>Called with the style whose card is tapped.</summary>
    public Listeners<int> Tried { get; } = new();

    /// <summary>Called by the green button.</summary>
    public Listeners Confirmed { get; } = new();

    public Listeners Cancelled { get; } = new();

    /// <summary>Whether a cross leads out. While the panel leaves, it is seen as it was.</summary>
    [RuntimeOnly]
    public bool HasCross
    {
        get => hasCross;
        set
        {
            hasCross = value;
            if (!IsLeaving)
            {
                ShowCross();
            }
        }
    }

    private bool IsLeaving => leaving is { IsRunning: true };

    /// <summary>The card of a style; null when it isn't offered now.</summary>
    public Scenode? TryGetCard(int style) => cards.GetValueOrDefault(style);

    /// <param name="chapterID">The chapter, in whose folder the pictures lie.</param>
    /// <param name="item">What is chosen.</param>
    /// <param name="isOwned">Whether something of the player's stands there already: then a change is free.</param>
    public void Open(int chapterID, TableRoomItem item, bool isOwned)
    {
        leaving?.Finish();
        Node.SetActive(true);
        board.Get<Label>("Name").Text = LocaleConfigManager.Instance.GetLocalizedString(item.Room_Item_Name);
        ShowPrice(item, isOwned);
        var row = board.Find("SpirteGrid");
        row.DestroyChildren(atOnce: true);
        cards.Clear();
        foreach (var style in Global.GetStyles(item.id))
        {
            var card = ResourcesManager.Instance.LoadResource<Scenode>(PopWindow.Prefab_Item_Prefix + "SpriteIcon")!
                .Instantiate(row, string.Create(CultureInfo.InvariantCulture, $"{style.Room_Item_Style_Mod_Res},{style.id}"));
            card.Get<Image>("IconTesture").Sprite = ResourcesManager.Instance.LoadResource<Sprite>($"{Pictures}{chapterID}/{style.Room_Item_Style_Pic_Res}");
            card.Get<Button>().Clicked.Add(() => Tried.Call(style.id));
            cards.Add(style.id, card);
        }

        // Three have room; more of them become smaller.
        float gap = row.Get<Row>().Spacing.X;
        row.Transform.LocalScale = new Vector3(MathF.Min(1, row.Rect.Size.X / cards.Values.Sum(card => card.Rect.Size.X + gap)));
        PageSupply.ShowComplete(Node);
        board.Rect.AnchoredPosition = GetWayOut();
        board.Rect.SlideTo(Vector2.Zero, .25f, Eases.CubicOut);
    }

    /// <summary>Ticks one card.</summary>
    public void SetSelectIcon(int style)
    {
        foreach (var (id, card) in cards)
        {
            card.Find("SelectIcon").SetActive(id == style);
        }
    }

    public void Close()
    {
        if (Node.IsActiveSelf)
        {
            leaving = board.Rect.SlideTo(GetWayOut(), .15f, Eases.In).Then(() =>
            {
                Node.SetActive(false);
                ShowCross();
            });
        }
    }

    protected override void OnCreate()
    {
        board = Node.Find("Board");
        board.Get<Button>("BtnSure").Clicked.Add(Confirmed.Call);
        board.Get<Button>("BtnCloseSelect").Clicked.Add(() => Cancel());
    }

    protected override void OnEnable() => BackEventManager.Subscribe(Cancel, 0, nameof(StylePicker));

    protected override void OnDisable() => BackEventManager.UnSubscribe(Cancel, 0);

    /// <summary>On its way out it takes no key that is meant for what comes.</summary>
    private bool Cancel()
    {
        if (IsLeaving)
        {
            return false;
        }

        Cancelled.Call();
        return true;
    }

    private void ShowCross() => Node.Find("Board/BtnCloseSelect").Fade(hasCross);

    private static string GetCurrencyIconName(Currency currency) => Icons + currency switch
    {
        Currency.Strength => "heart",
        Currency.Cash => "cash",
        _ => "coin",
    };

    /// <summary>Down in a tall window, to the side in a wide one.</summary>
    private Vector2 GetWayOut() => UiCanvas.IsWide(Node.Parent!.Rect.Size) ? new Vector2(700, 0) : new Vector2(0, -600);

    private void ShowPrice(TableRoomItem item, bool isOwned)
    {
        var button = board.Find("BtnSure");
        button.Find("CostBg").SetActive(!isOwned);
        button.Find("Tick").SetActive(isOwned);
        var currency = TaskManager.GetCurrency(item);
        button.Get<Image>("CostBg/CostType").Sprite = ResourcesManager.Instance.LoadResource<Sprite>(GetCurrencyIconName(currency));
        var price = button.Get<Label>("CostBg/CostValue");
        price.Text = item.Room_Item_Coupon_Price.ToString(CultureInfo.CurrentCulture);
        price.Colour = Global.GetHuoBiCount(currency) < item.Room_Item_Coupon_Price ? TooDear : Colour.White;
    }
}
