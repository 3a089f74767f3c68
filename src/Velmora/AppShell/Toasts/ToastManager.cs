using System.Numerics;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Base;
using Velmora.Net.Bundles;

namespace Velmora.AppShell.Toasts;

/// <summary>Shows short messages over everything. A new one takes the place of the last.</summary>
public sealed class ToastManager : StageletSingleton<ToastManager>, IUiElement
{
    /// <param name="str">The text, or its key.</param>
    /// <param name="offsetY">How far above the middle of the screen.</param>
    public void ShowMessage(string str, float offsetY = 0) =>
        Get("TipMessage").setTip(LocaleConfigManager.Instance.GetLocalizedString(str), new Vector2(0, offsetY));

    /// <summary>Shows a message that points at something.</summary>
    /// <param name="str">The text, or its key.</param>
    /// <param name="anchor">What it points at.</param>
    /// <param name="offset">How far from its middle, in canvas units.</param>
    public void ShowCustomMessage(string str, Transform anchor, Vector2 offset)
    {
        var place = Transform.ToLocal(anchor.Position);
        Get("CustomMessage").setTip(LocaleConfigManager.Instance.GetLocalizedString(str), new Vector2(place.X, place.Y) + offset);
    }

    /// <summary>Each kind is made once and then used again.</summary>
    private TipMessage Get(string name)
    {
        var toast = Node.TryFind(name);
        toast = toast == null ? ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Toast/" + name)!.Instantiate(Node) : toast;
        return toast.Get<TipMessage>();
    }
}
