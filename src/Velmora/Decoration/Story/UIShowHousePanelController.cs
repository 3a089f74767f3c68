using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.Decoration.Story;

/// <summary>Lies over a tour of the room. Its button, or the back key, ends that; only then is the answer true.</summary>
public sealed class UIShowHousePanelController : PopWindow
{
    protected override void Initialize() => CloseButton = Node.Get<Button>("BtnStopShowHouse");

    protected override void CloseButtonClick() => CloseWith(true);
}
