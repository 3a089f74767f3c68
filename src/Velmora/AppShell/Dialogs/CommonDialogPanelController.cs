using System.Numerics;
using Ostrel.Figures;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;

namespace Velmora.AppShell.Dialogs;

/// <summary>Asks what its <see cref="CommonPanelData"/> says, and answers with a <see cref="DialogAnswer"/>.</summary>
public class CommonDialogPanelController : PopWindow<CommonPanelData>
{
    /// <summary>What the panel needs above and below the message: with the large button, and with two small ones.</summary>
    private const float RoomForOne = 334;
    private const float RoomForTwo = 298;

    /// <summary>How far below the middle of the screen it stands, and how much lower with the dog.</summary>
    private const float Drop = 14;
    private const float DropForDog = 68;

    /// <summary>The buttons for one answer, for two, and for two of which OK loses something.</summary>
    private static readonly string[] Groups = ["btn_connect", "btn_connect2", "btn_loss"];

    private bool withCancleButton => Data.cancelBtnName.Length > 0;

    /// <summary>The mildest answer that the dialog offers.</summary>
    public override bool OnBack()
    {
        if (Data.displayCloseBtn)
        {
            onClose();
        }
        else if (withCancleButton)
        {
            onCancle();
        }
        else if (Data.clickOkNotClose != null)
        {
            BackEventManager.Instance.HandleBackAction();
        }
        else
        {
            onOk();
        }

        return true;
    }

    protected override int OpenSound => Data.isFailure ? TessalyCommonConst.Error_Sound_ID : base.OpenSound;

    protected override void Initialize()
    {
        CloseButton!.Clicked.Add(onClose);
        foreach (string group in Groups)
        {
            Node.Get<Button>(group + "/OkBtn").Clicked.Add(onOk);
            Node.Find(group).TryFind("CancelBtn").Alive()?.Get<Button>().Clicked.Add(onCancle);
        }
    }

    protected override void Show()
    {
        CloseButton!.Node.SetActive(Data.displayCloseBtn);
        SetText(Node.Find("BaseBoard/TitleText"), Data.title);
        var message = Node.Find("BaseBoard/Message");
        SetText(message, Data.message);
        Rect.Size = Rect.Size with { Y = message.Rect.Height + (withCancleButton ? RoomForTwo : RoomForOne) };

        bool hasDog = Data.dog.Length > 0;
        Rect.AnchoredPosition = new Vector2(0, hasDog ? -Drop - DropForDog : -Drop);
        Node.Get<Figure>("Dog").Play(Data.dog, loops: true);
        Node.Find("Dog").SetActive(hasDog);

        string shown = !withCancleButton ? "btn_connect" : Data.isOkLoss ? "btn_loss" : "btn_connect2";
        foreach (string group in Groups)
        {
            Node.Find(group).SetActive(group == shown);
        }

        var ok = SetText(Node.Find(shown + "/OkBtn/Text"), Data.okBtnName);
        if (withCancleButton)
        {
            var cancel = SetText(Node.Find(shown + "/CancelBtn/Text"), Data.cancelBtnName);

            // Side by side, two sizes would make one answer look weightier.
            ok.TextSize = cancel.TextSize = MathF.Min(ok.Layout.Size, cancel.Layout.Size);
        }
    }

    private static Label SetText(Scenode node, string text)
    {
        var label = node.Get<Label>();
        label.Text = LocaleConfigManager.Instance.GetLocalizedString(text);
        return label;
    }

    private void onOk()
    {
        if (Data.clickOkNotClose is { } stay)
        {
            stay();
        }
        else
        {
            CloseWith(DialogAnswer.Ok);
        }
    }

    private void onCancle() => CloseWith(DialogAnswer.Cancel);

    private void onClose() => CloseWith(DialogAnswer.Close);
}
