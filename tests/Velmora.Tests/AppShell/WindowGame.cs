using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.AppShell.Windows;
using Velmora.StartUp;

namespace Velmora.Tests.AppShell;

/// <summary>The game's own windows without a scene below them, and a player's hand.</summary>
internal sealed class WindowGame : IDisposable
{
    public WindowGame(string? contentFolder = null)
    {
        Game = new WindowlessGame(contentFolder ?? ContentLocation.Find());
        VelmoraGame.Prepare();
    }

    public WindowlessGame Game { get; }

    /// <summary>The names of the windows that lie in the tree, from back to front; fading ones among them.</summary>
    public static string Shown => string.Join(' ', UiRoot.Instance.mRoot.Children
        .Where(node => node.IsActive && node.Name != "Veil").OrderBy(node => node.Lift).Select(node => node.Name));

    public void Press(Key key)
    {
        Game.Host.Window.Press(key);
        Game.Frame();
        Game.Frame();
    }

    /// <summary>Clicks on a button of an open popup.</summary>
    public void Click(PopName popup, string button) => Click(UIManager.Instance.GetUIWindow<UIWindow>($"{popup}")!.Node.Find(button));

    /// <summary>Clicks on something, whatever lies over it.</summary>
    public void Click(Scenode node) => Click(node, node.Rect.Rect.Centre);

    /// <summary>Clicks on a place that is seen from something's pivot.</summary>
    public void Click(Scenode node, Vector2 place)
    {
        var window = Game.Host.Window;
        window.Pointer = UiView.ToScreen(node.Transform.ToWorld(new Vector3(place, 0)));
        window.IsPointerDown = true;
        Game.Frame();
        window.IsPointerDown = false;
        Game.Frame();
    }

    public void SkipTalk()
    {
        Game.Run(.5);
        Press(Key.Escape);
        Game.Run(.5);
    }

    /// <summary>Does what the guide of the home screen asks for.</summary>
    public void ClickFramed(Scenode control)
    {
        Game.Run(.5);
        Assert.Contains("UINewPlayerGuide", Shown);
        Click(control);
        Game.Run(.5);
    }

    public void Dispose() => Game.Dispose();
}
