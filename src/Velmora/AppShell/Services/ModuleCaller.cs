using Ostrel.Hosting;

namespace Velmora.AppShell.Services;

/// <summary>
/// What the windows want of the folders below. <c>GameController</c> sets it; until then, and when it fails, callers go on
/// with what stands for "unknown".
/// </summary>
public static class ModuleCaller
{
    private static readonly PerGame<Action?> GameStart = new();
    private static readonly PerGame<Action<int>?> LevelStart = new();
    private static readonly PerGame<Func<int>?> Level = new();
    private static readonly PerGame<Func<int>?> Chapter = new();
    private static readonly PerGame<Action?> Loading = new();

    /// <summary>Opens the window in which the player prepares for the next level.</summary>
    public static Action? ShowGameStartPanel
    {
        get => GameStart.Value;
        set => GameStart.Value = value;
    }

    public static Action<int>? startLevel
    {
        set => LevelStart.Value = value;
    }

    public static Func<int>? getLevel
    {
        set => Level.Value = value;
    }

    public static Func<int>? getChapter
    {
        set => Chapter.Value = value;
    }

    public static Action? hideLoading
    {
        set => Loading.Value = value;
    }

    public static void StartLevel(int level) => Guard("startLevel", () => LevelStart.Value?.Invoke(level));

    /// <summary>The level that the player has reached, or -1.</summary>
    public static int GetLevel()
    {
        int level = -1;
        Guard("_getLevel", () => level = Level.Value?.Invoke() ?? -1);
        return level;
    }

    /// <summary>The chapter whose room the player was in last; 0 before the first one.</summary>
    public static int GetChapter()
    {
        int chapter = 0;
        Guard("_getChapter", () => chapter = Chapter.Value?.Invoke() ?? 0);
        return chapter;
    }

    /// <summary>Takes the cover away from a new scene.</summary>
    public static void HideLoading() => Guard("HideLoading", () => Loading.Value?.Invoke());

    private static void Guard(string label, Action call)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            Log.Warning($"ModuleCaller {label} error:{error}");
        }
    }
}
