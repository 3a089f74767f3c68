using System.Numerics;
using Ostrel.Animation;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Rewards;

/// <summary>
/// Shows what the player has just been given: it lies in the middle, flies to his counters, and when all is counted up the window
/// closes by itself. The answer is the number of lines.
/// </summary>
public sealed class AddGoodsPanelController : PopWindow<IReadOnlyList<AddGoodData>>
{
    private const float TimeToSee = 1;
    private const float TimeBetweenIcons = .08f;

    /// <summary>How far apart things lie, in a row and between two rows, and how untidily when there are many.</summary>
    private const float Column = 230;
    private const float Line = 210;
    private const float Disorder = 18;
    private const int MostInALine = 3;

    private const int CoinsDoubledText = 10004;
    private const float ToastHeight = 100;

    /// <summary>Between the counters and the words there is room for this, and so much of it below the middle.</summary>
    private const float Height = 700;
    private const float Lowest = 190;

    /// <summary>Opens it when there is something to show.</summary>
    public static Showing Show(IReadOnlyList<AddGoodData> lines) => lines.Count > 0 ? PopWindowBuilder.Pop(PopName.AddGoodsPanel, lines) : Showing.Over();

    /// <summary>Tells a player whose coins a video has doubled.</summary>
    public static void doubleCoinReward() => ToastManager.Instance.ShowMessage(
        LanguageManager.Instance.GetText(CoinsDoubledText, MCacheInfoManager.Instance.cacheInfo.Language) ?? "", ToastHeight);

    /// <summary>It doesn't take long, and there is nothing to decide.</summary>
    public override bool OnBack() => true;

    protected override void Initialize() => isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;

    protected override void Show() => StartRoutine(ShowAndFly());

    /// <summary>One lies in the middle, two beside each other, more are strewn about.</summary>
    private static Vector2 GetPlace(int index, int count)
    {
        int lines = (count + MostInALine - 1) / MostInALine, line = index / MostInALine;
        int inLine = Math.Min(count - line * MostInALine, MostInALine);
        float step = MathF.Min(Line, Height / lines), top = (lines - 1) / 2f * step;
        var place = new Vector2((index % MostInALine - (inLine - 1) / 2f) * Column, top - line * step + MathF.Max(top - Lowest, 0));
        return count < MostInALine ? place : place + new Vector2(Dice.Range(-Disorder, Disorder), Dice.Range(-Disorder, Disorder));
    }

    private IEnumerator<Wait> ShowAndFly()
    {
        var bar = Node.Get<PublicTitleBar>("TitleBar");
        (bar.flyTime, bar.numIncreaseTime) = (1.1f, .9f);
        bar.Show(Data);
        var container = Node.Find("Gifts/AwardContainer");
        var icons = new List<Scenode>();
        foreach (var line in Data)
        {
            icons.Add(Create(line, container, GetPlace(icons.Count, Data.Count)));
            icons[^1].Transform.ScaleTo(1, .3f, Eases.BackOut).After(icons.Count * TimeBetweenIcons);
        }

        // The words of the window before this one still stand there.
        var title = Node.Find("Gifts/Title").Transform;
        title.LocalScale = default;
        title.ScaleTo(1, .3f, Eases.BackOut).After(PanelMotion.CloseTime);

        yield return Wait.Seconds(TimeToSee);
        for (int i = 0; i < icons.Count; i++)
        {
            icons[i].Find("AwardNumText").SetActive(false);
            bar.Receive(icons[i].Find("AwardImage"), Data[i]);
            yield return Wait.Frame;
        }

        // While the last of it is counted, there is nothing left to point at.
        yield return Wait.Until(() => bar.HasAll);
        Node.Find("Gifts").GetOrAdd<UiGroup>().FadeTo(0, .2f);
        yield return Wait.Until(() => bar.IsStill);

        // Those who have waited for the picture of it can show the new amounts, too.
        var wallet = MUserInfoManager.Instance;
        wallet.notifyChanged(GoodsId.Coin, wallet.GetCoins(), false);
        CloseWith(Data.Count);
    }

    private static Scenode Create(AddGoodData line, Scenode container, Vector2 place)
    {
        var icon = ResourcesManager.Instance.LoadResource<Scenode>(Prefab_Item_Prefix + "GoodsIcon")!.Instantiate(container);
        icon.Rect.AnchoredPosition = place;
        icon.Transform.LocalScale = default;
        icon.Get<Image>("AwardImage").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(line.type);
        icon.Get<Label>("AwardNumText").Text = GoodsText.GetAmount(line.type, line.VisibleAmount);
        return icon;
    }
}
