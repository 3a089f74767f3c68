using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;

namespace Velmora.Decoration.Home;

/// <summary>The buttons at both edges of the home screen. Those that are switched on stand below each other without gaps.</summary>
public sealed class SideButtons : StageletBehaviour, IUiElement, IEveryFrame
{
    private const float EdgeDistance = 82;
    private const float Top = 176;

    /// <summary>In a wide window there is no currency bar above the right ones.</summary>
    private const float WideTop = 76;

    private readonly List<Scenode> left = [];
    private readonly List<Scenode> right = [];

    /// <summary>Takes them out of the way, or brings them back.</summary>
    public void Show(bool isShown)
    {
        foreach (var button in left.Concat(right))
        {
            button.Fade(isShown);
        }
    }

    public void EveryFrame()
    {
        Arrange(left, EdgeDistance, Top, 124);
        Arrange(right, -EdgeDistance, UiCanvas.IsWide(Rect.Size) ? WideTop : Top, 150);
    }

    protected override void OnCreate()
    {
        left.AddRange([Node.Find("BtnExit"), Node.Find("BtnSet"), Node.Find("BtnEmail")]);
        right.AddRange([Node.Find("BtnBundlePack"), Node.Find("BtnWinStreek"), Node.Find("BtnOnePass")]);
        foreach (var button in left.Concat(right).Where(static button => button.Name is not ("BtnSet" or "BtnEmail")))
        {
            // They come when there is something behind them. Of letters that is known by now.
            button.SetActive(false);
        }

        Node.Get<Button>("BtnSet").Clicked.Add(static () =>
        {
            TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.OpenSettings);
            PopWindowBuilder.Pop(PopName.GameSettingPanel);
        });
        Node.Get<Button>("BtnEmail").Clicked.Add(static () => TessalyCommon.Instance.m_UI.ShowEmailPanel(""));
        EveryFrame();
    }

    private static void Arrange(List<Scenode> buttons, float x, float top, float step)
    {
        foreach (var button in buttons)
        {
            if (button.IsActiveSelf)
            {
                button.Rect.AnchoredPosition = new Vector2(x, -top);
                top += step;
            }
        }
    }
}
