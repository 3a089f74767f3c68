/*
 * Fills a menu button with a command's texts; a click plays a sound and lets the menu run the
 * command.
 */
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.DebugTools.Commands;

namespace Velmora.DebugTools.Menu;

/// <summary>The button of a command.</summary>
public sealed class DebugCellUiController : StageletBehaviour, IUiElement
{
    public DebugCfg ItemData { get; private set; } = null!;

    public void SetData(DebugUiController parent, DebugCfg itemData)
    {
        ItemData = itemData;
        Node.Get<Label>("Text").Text = itemData.TitleStr;
        Node.Get<Label>("About").Text = itemData.About;
        // The handler is added to the button, so call SetData once for each cell.
        Node.Get<Button>().Clicked.Add(() =>
        {
            TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.OpenPanel_Sound_ID);
            parent.Run(itemData);
        });
    }
}
