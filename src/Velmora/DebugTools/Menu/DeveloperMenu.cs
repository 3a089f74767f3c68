using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;

namespace Velmora.DebugTools.Menu;

/// <summary>Brings the developer's button, menu and frame rate into a game. Nothing else does, and players' builds never ask for it.</summary>
public static class DeveloperMenu
{
    private const string Template = "DeveloperMenu.xml";

    /// <summary>Puts them over all windows, where they stay whatever scene comes.</summary>
    public static Scenode Install()
    {
        using var file = new StreamReader(typeof(DeveloperMenu).Assembly.GetManifestResourceStream(typeof(DeveloperMenu), Template)!);
        return new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(file.ReadToEnd(), Template).Instantiate(UiRoot.Instance.Node);
    }
}
