/*
 * Drives the window manager through opening, covering, hiding and closing, and checks both the
 * hooks that windows call and what is seen. The constructor writes one bundle per window type,
 * starts a game on that folder and hangs a "Windows" node under a UI root. The theory plays a line
 * of steps, then compares the logged hooks and the shown windows. The fact checks the order of
 * layers and the clearing of everything.
 */
using Ostrel.Scenes;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.AppShell.Windows;
using Velmora.Tests.ClientCore.Resources;

namespace Velmora.Tests.AppShell;

public sealed class WindowStackTests : IDisposable
{
    private readonly ShippedContent content = new();
    private readonly WindowlessGame game;

    public WindowStackTests()
    {
        // One bundle per type: N1 and N2 go into the Normal file, P1 to P3 into the PopupTip file,
        // F1 into the Fixed one.
        foreach (var windows in ((string[])["N1", "N2", "P1", "P2", "P3", "F1"]).GroupBy(GetWindowType))
        {
            content.Add($"rescommon/export/ui/{windows.Key}.ab".ToLowerInvariant(), [.. windows.Select(name => $"{name}=<node name='{name}' size='600'/>")]);
        }

        game = new WindowlessGame(content.Folder);
        var canvas = new Scenode("UIRoot");
        canvas.Add<UiCanvas>();
        canvas.Add<UiRoot>().mRoot = new Scenode("Windows", canvas);
    }

    public void Dispose()
    {
        game.Dispose();
        content.Dispose();
    }

    /// <summary>Steps: "P1" opens, "-P1" closes, "~P1" hides. Then the hooks in order, and what is seen from back to front.</summary>
    [Theory]
    [InlineData("N1 P1", "N1.made N1.open P1.made P1.open", "N1 P1")]
    [InlineData("F1 F1", "F1.made F1.open F1.open", "F1")]
    [InlineData("P1 P1", "P1.made P1.open", "P1")]
    [InlineData("P1 P2 -P2", "… P2.close P1.reload", "P1")]
    [InlineData("P1 P2 P3 P1", "… P3.open P1.made P1.open", "P1 P2 P3 P1")]
    [InlineData("N1 P1 P2 N1", "… P2.close P1.reload P1.close N1.reload N1.open", "N1")]
    [InlineData("F1 N1 P1 N2", "… N2.made P1.close N1.reload N1.close N2.open", "F1 N2")]
    [InlineData("P1 P2 P3 -P2 -P3", "… P2.close P3.close P1.reload", "P1")] // Closed while covered: it doesn't come up.
    [InlineData("P1 P2 P3 -P2 P2 -P2 -P3", "… P2.made P2.open P2.close P3.reload P3.close P1.reload", "P1")] // Nor does its successor.
    [InlineData("P1 P2 ~P1 -P2", "… P1.hide P2.close P1.reload", "P1")]
    [InlineData("P1 P2 ~P2 P2", "… P2.hide P1.reload P2.open", "P1 P2")]
    [InlineData("P1 -P1 -P1 -P2", "… P1.close", "")]
    public void WindowsCoverAndUncoverEachOther(string steps, string hooks, string seen)
    {
        foreach (string step in steps.Split(' '))
        {
            if (step[0] is '-' or '~')
            {
                // The flag tells closing from hiding: "-P2" passes true, "~P2" passes false.
                UIManager.Instance.CloseWindow(step[1..], step[0] == '-');
            }
            else
            {
                UIManager.Instance.OpenWindow(step, GetWindowType(step));
            }
        }

        // The hooks are gathered before the game runs on, so they must have been called within
        // OpenWindow and CloseWindow themselves.
        string called = string.Join(' ', game.Host.Lines.Where(line => line.StartsWith("Info: window ")).Select(line => line["Info: window ".Length..]));
        // Only the end is compared. The space left behind the ellipsis makes the match begin at a
        // whole hook name.
        Assert.EndsWith(hooks.TrimStart('…'), called);
        game.Run(.5);
        Assert.Equal(seen, WindowGame.Shown);
        Assert.Empty(game.Host.Errors);
    }

    [Fact]
    public void LaterWindowsLieInFrontAndPopupsInFrontOfAll()
    {
        UIManager.Instance.OpenWindow("P1", UIWindowType.PopupTip);
        UIManager.Instance.OpenWindow("F1", UIWindowType.Fixed);
        UIManager.Instance.OpenWindow("P2", UIWindowType.PopupTip);
        // F1 was opened between the popups, yet lies behind both.
        Assert.Equal("F1 P1 P2", WindowGame.Shown);

        // Those who leave a scene close everything and count anew.
        UIManager.Instance.ClearAllWindows();
        game.Run(.5);
        Assert.Equal("", WindowGame.Shown);
        Assert.Empty(UiRoot.Instance.mRoot.Children);
    }

    /// <summary>
    /// The constructor and the steps share this mapping, so a window is opened with the type whose
    /// bundle holds it.
    /// </summary>
    private static UIWindowType GetWindowType(string window) => window[0] switch
    {
        'N' => UIWindowType.Normal,
        'P' => UIWindowType.PopupTip,
        _ => UIWindowType.Fixed,
    };
}
