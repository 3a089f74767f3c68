using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Decoration.Chapters;

namespace Velmora.Decoration.Home;

/// <summary>The room's name, and below it how far it is furnished. Who comes in reads there first what is said of the room.</summary>
public sealed class RoomSign : StageletBehaviour, IUiElement, IEveryFrame
{
    /// <summary>So long nothing may have stood before the sentence until the bar takes its place.</summary>
    private const float TimeToRead = 6;
    private const float TimeToTurn = .5f;

    /// <summary>The sentence is higher than the bar, so the name makes room.</summary>
    private static readonly Vector2 AboveSentence = new(0, 78);
    private static readonly Vector2 AboveBar = new(0, 50);

    private Label title = null!;
    private Label sentence = null!;
    private Scenode progress = null!;
    private float timeLeft;
    private float turned;

    /// <summary>Who comes back from a level knows the room.</summary>
    private bool isKnown;

    /// <summary>The player comes into the room of the chapter that was chosen last.</summary>
    public void Greet()
    {
        var room = Global.GetTableRoom(GlobalData.Instance.LastChapter);
        title.Text = LocaleConfigManager.Instance.GetLocalizedString(room?.Room_Name);
        sentence.Text = LocaleConfigManager.Instance.GetLocalizedString(room?.Room_Des);
        ShowProgress();
        if (!isKnown)
        {
            (timeLeft, turned) = (TimeToRead, 0);
        }

        isKnown = false;
        Turn();
    }

    /// <summary>What is new there is of more interest than the sentence.</summary>
    public void ShowProgress()
    {
        int chapter = GlobalData.Instance.LastChapter;
        int all = Global.GetRoomTasks(chapter).Count(), done = all - TaskManager.GetRoomTaskCount(chapter);
        progress.Get<Image>("Fill").Fill = all == 0 ? 0 : (float)done / all;
        progress.Get<Label>("Count").Text = string.Create(CultureInfo.CurrentCulture, $"{done}/{all}");
        timeLeft = 0;
    }

    public void EveryFrame()
    {
        if (timeLeft > 0)
        {
            bool isSeen = !UIManager.Instance.hasPopupShowTop() && UIManager.Instance.GetOpenedWindow<UIMainController>() is { IsQuiet: true };
            timeLeft -= isSeen ? Clock.Step : 0;
        }
        else if (turned < 1)
        {
            turned = MathF.Min(turned + Clock.Step / TimeToTurn, 1);
            Turn();
        }
    }

    protected override void OnCreate()
    {
        title = Node.Get<Label>("MsgTitle");
        sentence = Node.Get<Label>("MsgTxt");
        progress = Node.Find("Progress");
        isKnown = GameBase.Instance.ComesFromLevel;
        turned = isKnown ? 1 : 0;
    }

    /// <summary>First the sentence goes, then the bar comes.</summary>
    private void Turn()
    {
        sentence.Node.Get<UiGroup>().Opacity = 1 - 2 * turned;
        progress.Get<UiGroup>().Opacity = 2 * turned - 1;
        title.Rect.AnchoredPosition = Vector2.Lerp(AboveSentence, AboveBar, Eases.InOut(turned));
    }
}
