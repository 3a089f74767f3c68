using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.Board.Designs;
using Velmora.Board.View;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Singletons;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>What surrounds the board. When it stands, the level that has been chosen begins.</summary>
public sealed class LevelStart : StageletBehaviourAwakeAssistant<LevelStart>, IUiElement
{
    private const string Backgrounds = "Match3Submodule/Export/Texture/chapterScene/bg_game_chapter";

    public LevelTop levelTop { get; private set; } = null!;

    public LevelBottom levelBottom { get; private set; } = null!;

    /// <summary>Tells that a touch skips the bonus.</summary>
    public Scenode SkipTip { get; private set; } = null!;

    /// <summary>Called when the board stands, also when a level begins anew in the same scene.</summary>
    public void Refresh()
    {
        GameCamera.main.ShowField();
        levelTop.clear();
        levelTop.Init();
        levelBottom.Init();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        levelTop = Node.Get<LevelTop>("UIContainer/LevelTop");
        levelBottom = Node.Get<LevelBottom>("UIContainer/LevelBottom");
        SkipTip = Node.Find("SkipTip");
        TextLocaleHelper.SetTextLocale(SkipTip, withInactive: true);
        LevelShow.current = new LevelScreens(this);
    }

    protected override void OnStart()
    {
        TessalyCommon.Instance.m_Music.StopAllMusic();
        SetFightBg();
        EventManager.Subscribe(EventManagerType.LevelCreated, OnLevelCreate);
        BackEventManager.Instance.LeavingLevel.Add(QuitQuestion.AskIfPlaying);
        bool hasBegun = false;
        try
        {
            SessionAssistant.Initialize();
            hasBegun = LevelDesign.selected != null;
        }
        finally
        {
            // The level takes the cover away when it is ready. Without one the player must not be left in the dark.
            if (!hasBegun)
            {
                ToastManager.Instance.HideLoadingTip2();
            }
        }

        if (hasBegun)
        {
            Refresh();
        }
    }

    protected override void OnDestroy()
    {
        EventManager.Unsubscribe(EventManagerType.LevelCreated, OnLevelCreate);
        BackEventManager.Instance.LeavingLevel.Remove(QuitQuestion.AskIfPlaying);
        LevelShow.current = new LevelShow();
    }

    /// <summary>The picture behind the board is that of the room from which the player has come.</summary>
    private static void SetFightBg()
    {
        var picture = ResourcesManager.Instance.LoadResource<Sprite>($"{Backgrounds}{Math.Max(ModuleCaller.GetChapter() % 1000, 1)}")
            ?? ResourcesManager.Instance.LoadResource<Sprite>(Backgrounds + "1");
        var canvas = SceneLoader.Active.Roots.FirstOrDefault(static root => root.Name == "BGCanvas");
        if (canvas.IsAlive())
        {
            canvas.Get<Image>("bg").Sprite = picture;
        }
    }

    private void OnLevelCreate(object? arg) => Refresh();
}
