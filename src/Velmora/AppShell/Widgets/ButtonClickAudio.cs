using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;

namespace Velmora.AppShell.Widgets;

/// <summary>Lets a switch be heard. A plain button has a sound of its own.</summary>
public sealed class ButtonClickAudio : StageletBehaviour, IUiElement
{
    /// <summary>What it stands on, for whoever looks at it: all kinds sound alike.</summary>
    public ButtonType Type { get; set; } = ButtonType.Normal;

    public static void PlayToggleEffect(bool isOn) => PlayClickEffect(isOn ? TessalyCommonConst.OpenPanel_Sound_ID : TessalyCommonConst.ClosePanel_Sound_ID);

    private static void PlayClickEffect(int id) => TessalyCommon.Instance.m_Music.PlaySound(id);

    protected override void OnStart() => Node.TryGet<Toggle>()?.Changed.Add(PlayToggleEffect);
}
