using System.Numerics;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.SceneHelpers;
using Velmora.ClientCore.Singletons;

namespace Velmora.AppShell.Toasts;

/// <summary>What lies over everything: short messages, of which a new one takes the place of the last, and the cover between two scenes.</summary>
public sealed class ToastManager : StageletSingleton<ToastManager>, IUiElement
{
    public bool IsLoadingTipShown => Node.TryFind(nameof(LoadingTip)).Alive()?.IsActive == true;

    /// <param name="str">The text, or its key.</param>
    /// <param name="offsetY">How far above the middle of the screen.</param>
    public void ShowMessage(string str, float offsetY = 0) =>
        Get<TipMessage>("Toast/TipMessage").setTip(LocaleConfigManager.Instance.GetLocalizedString(str), new Vector2(0, offsetY));

    /// <summary>Says that something didn't work, so that it is also heard.</summary>
    public void ShowFailure(string str, float offsetY = 0)
    {
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.Error_Sound_ID);
        ShowMessage(str, offsetY);
    }

    /// <summary>Shows a message that points at something.</summary>
    /// <param name="str">The text, or its key.</param>
    /// <param name="anchor">What it points at.</param>
    /// <param name="offset">How far from its middle, in canvas units.</param>
    public void ShowCustomMessage(string str, Transform anchor, Vector2 offset)
    {
        var place = Get<PositionFollower>("Toast/CustomMessage");
        place.reference = anchor.Node;
        place.Node.Get<TipMessage>("Tip").setTip(LocaleConfigManager.Instance.GetLocalizedString(str), offset);
    }

    /// <summary>Covers the scene; the steps are over when nothing of it is seen.</summary>
    /// <param name="isShowLoading">Whether there is a picture, too.</param>
    public IEnumerator<Wait> ShowLoadingTip(bool isShowLoading) => Get<LoadingTip>("Fixed/LoadingTip").ShowLoading(isShowLoading);

    /// <summary>Shows the scene again. Only then do those go on who have waited for the screen.</summary>
    public IEnumerator<Wait> HideLoadingTip()
    {
        if (IsLoadingTipShown)
        {
            yield return Wait.For(Get<LoadingTip>("Fixed/LoadingTip").HideLoading());
        }

        EventManager.Fire(EventManagerType.WindowOpen);
    }

    public void HideLoadingTip2() => StartRoutine(HideLoadingTip());

    /// <summary>Each thing is made once and then used again.</summary>
    private T Get<T>(string template)
        where T : StageletBehaviour
    {
        var node = Node.TryFind(template.AsSpan(template.IndexOf('/') + 1));
        if (node == null)
        {
            node = ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/" + template)!.Instantiate(Node);
            TextLocaleHelper.SetTextLocale(node, withInactive: true);
        }

        return node.Get<T>();
    }
}
