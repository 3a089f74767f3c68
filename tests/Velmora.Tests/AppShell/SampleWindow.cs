/*
 * Windows whose hooks leave a line each in the host's log, so that a test can read the order of
 * calls there; opening one on a node "P1" gives "window P1.open".
 */
using Ostrel.Hosting;
using Velmora.AppShell.Windows;

namespace Velmora.Tests.AppShell;

/// <summary>Writes down which of its hooks are called, in the log of the host.</summary>
public abstract class SampleWindow : UIWindow
{
    protected override void PrivateAwake() => Note("made");

    protected override void OnOpenWindow() => Note("open");

    protected override void OnReloadWindow() => Note("reload");

    /// <summary>
    /// The same hook serves both endings: "close" when the window is destroyed, "hide" when it is
    /// kept.
    /// </summary>
    protected override void OnCloseWindow(bool destroy) => Note(destroy ? "close" : "hide");

    private void Note(string hook) => Log.Info($"window {Node.Name}.{hook}");
}

public sealed class N1Controller : SampleWindow;

public sealed class N2Controller : SampleWindow;

public sealed class P1Controller : SampleWindow;

public sealed class P2Controller : SampleWindow;

public sealed class P3Controller : SampleWindow;

public sealed class F1Controller : SampleWindow;
