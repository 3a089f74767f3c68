using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>The popup in front of a level, as a template makes it: it springs open and its buttons answer.</summary>
public sealed class StartPopup : Sample
{
    private const string Windows = "ResCommon/Export/UI/";
    private const string Board = "Match3Submodule/Export/Texture/board/";

    public override string About => "the popup in front of a level; Play or the cross closes it, a click opens it again";

    protected override void OnCreate()
    {
        var ground = Node.Add<Image>();
        ground.Sprite = ResourcesManager.Instance.LoadResource<Sprite>("Match3Submodule/Export/Texture/chapterScene/bg_game_chapter1");
        var again = Node.Add<Button>();
        again.Sound = "";
        again.Clicked.Add(Open);
        Open();
    }

    private static Scenode Load(string name) => ResourcesManager.Instance.LoadResource<Scenode>(Windows + name)!;

    private void Open()
    {
        var veil = new Scenode("Veil", Node).Add<Image>();
        (veil.Rect.AnchorMin, veil.Rect.AnchorMax, veil.Rect.SizeDelta) = (default, System.Numerics.Vector2.One, default);
        veil.Colour = Colour.Parse("#1A0E38");
        var window = Load("PopupTip/GameStartPanel").Instantiate(Node);
        AddGoal(window, "tile-red", 18);
        AddGoal(window, "tile-blue", 12);
        AddGoal(window, "box-whole", 9);
        AddBooster(window, "rocket-h", 2);
        AddBooster(window, "bomb", 1);
        AddBooster(window, "colour-bomb", 0);
        TextLocaleHelper.SetTextLocale(window, withInactive: true);

        var motion = window.Add<PanelMotion>();
        (motion.Panel, motion.Veil) = (window.Find("content1"), veil);
        motion.Open();
        foreach (string path in (string[])["content1/BaseBoard/CloseButton", "content1/PlayButton/GreenImage"])
        {
            window.Get<Button>(path).Clicked.Add(() => motion.Close(() =>
            {
                window.Destroy();
                veil.Node.Destroy();
            }));
        }
    }

    private static void AddGoal(Scenode window, string picture, int count)
    {
        var item = Load("Item/GoalItem").Instantiate(window.Find("content1/PlayContainer/TargetContainer"));
        item.Get<Image>("TargetImage").Sprite = ResourcesManager.Instance.LoadResource<Sprite>(Board + picture);
        item.Get<Label>("TargetText").Text = $"{count}";
    }

    private static void AddBooster(Scenode window, string picture, int count)
    {
        var item = Load("Item/FrontBoosterItem").Instantiate(window.Find("content1/PlayContainer/ItemContainer"));
        item.Get<Image>("UnlockScenode/BoosterIcon").Sprite = ResourcesManager.Instance.LoadResource<Sprite>(Board + picture);
        item.Get<Label>("UnlockScenode/CountImage/count").Text = $"{count}";
        item.Find("UnlockScenode/CountImage").SetActive(count > 0);
        item.Find("UnlockScenode/PlusImage").SetActive(count == 0);
        bool isPicked = false;
        item.Get<Button>("UnlockScenode/Button").Clicked.Add(() =>
        {
            isPicked = count > 0 && !isPicked;
            item.Find("UnlockScenode/choose").SetActive(isPicked);
            item.Find("UnlockScenode/selectBg").SetActive(isPicked);
            item.Find("UnlockScenode/CountImage").SetActive(count > 0 && !isPicked);
        });
    }
}
