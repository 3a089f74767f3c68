using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;

namespace Velmora.AppShell.BackKey;

/// <summary>Leads the back key to those who may have a use for it, the lowest priority first, until one has dealt with it.</summary>
public sealed class BackEventManager : StageletSingleton<BackEventManager>
{
    /// <summary>For the step of a tutorial, which comes before everything else.</summary>
    public const int TutorialPriority = -2;

    private const int WindowPriority = -1;

    private readonly List<ActionItem> actionHandlers = [];
    private readonly List<SceneObject> blockers = [];

    /// <summary>The player wants to leave the level.</summary>
    public Listeners LeavingLevel { get; } = new();

    /// <summary>Whether somebody keeps the player from leaving. The handlers are asked all the same.</summary>
    public static bool ForbidenExit
    {
        get
        {
            Instance.blockers.RemoveAll(static blocker => !blocker.IsAlive());
            return Instance.blockers.Count > 0;
        }
    }

    /// <summary>Keeps the player from leaving the game or the level, until it is allowed again or the owner has gone.</summary>
    public static void ForbidExit(SceneObject owner)
    {
        if (!Instance.blockers.Contains(owner))
        {
            Instance.blockers.Add(owner);
        }
    }

    public static void AllowExit(SceneObject owner) => Instance.blockers.Remove(owner);

    /// <param name="handler">Answers whether it has dealt with the key.</param>
    /// <param name="priority">Smaller ones are asked first.</param>
    /// <param name="name">For the log, and to remove it by.</param>
    public static void Subscribe(Func<bool> handler, int priority, string name)
    {
        var all = Instance.actionHandlers;
        if (!all.Exists(item => item.Handler == handler && item.Priority == priority))
        {
            int index = all.FindIndex(item => item.Priority > priority);
            all.Insert(index < 0 ? all.Count : index, new ActionItem(name, priority, handler));
        }
    }

    public static void UnSubscribe(Func<bool> handler, int priority)
    {
        if (Instance != null)
        {
            Instance.actionHandlers.RemoveAll(item => item.Handler == handler && item.Priority == priority);
        }
    }

    public static void UnSubscribe(string name)
    {
        if (Instance != null)
        {
            Instance.actionHandlers.RemoveAll(item => item.Name == name);
        }
    }

    /// <summary>Whether it is asked, at whichever priority.</summary>
    public static bool HasActionItem(Func<bool> action) => Instance.actionHandlers.Exists(item => item.Handler == action);

    public static bool HasActionItem(string name) => Instance.actionHandlers.Exists(item => item.Name == name);

    /// <summary>The key went down. While the game is busy it has no effect.</summary>
    public void Back()
    {
        if (WaitingManager.Instance.isShowing || GameBase.Instance.IsSwitching)
        {
            return;
        }

        // A handler may add and remove others, and itself.
        foreach (var item in actionHandlers.ToArray().Where(actionHandlers.Contains))
        {
            bool isSettled = Ask(item);
            DebugUtil.Log($"BackEvent: {item.Name}:{isSettled},priority:{item.Priority}");
            if (isSettled)
            {
                return;
            }
        }
    }

    /// <summary>What the key does when nobody else wants it: it asks whether the player wants to leave the level, or the game.</summary>
    public bool HandleBackAction()
    {
        if (ForbidenExit)
        {
            return true;
        }

        if (!GameBase.InGame)
        {
            PopWindowBuilder.Pop(PopName.GameExitGamePanel);
        }
        else
        {
            LeavingLevel.Call();
        }

        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Device.Instance.AddBackButtonCallback(Back);
        Subscribe(UIManager.Instance.Back, WindowPriority, "Top window");
        Subscribe(HandleBackAction, int.MaxValue, "Exit Panel");
    }

    private static bool Ask(ActionItem item)
    {
        try
        {
            return item.Handler();
        }
        catch (Exception error)
        {
            Log.Error($"Register action {item.Name} throw a error in BackEventManager {error}");
            return false;
        }
    }

    private sealed record ActionItem(string Name, int Priority, Func<bool> Handler);
}
