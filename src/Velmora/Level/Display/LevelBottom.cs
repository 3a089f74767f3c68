using System.Collections.Immutable;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Boosters;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>The bar below the board: boosters, and the button that pauses the level.</summary>
public sealed class LevelBottom : StageletBehaviour, IUiElement
{
    /// <summary>The packages of the shop that sell the boosters, from left to right.</summary>
    private static readonly ImmutableArray<int> boosterIds = [1003, 1004, 1005, 1006];

    private const float FadeTime = .2f;

    /// <summary>From left to right.</summary>
    public List<BoosterItem> boosterItems { get; private set; } = [];

    private Button settingButton = null!;
    private UiGroup group = null!;

    /// <summary>Shows what the player owns now.</summary>
    public void Init()
    {
        Fade(1);
        for (int i = 0; i < boosterIds.Length; i++)
        {
            boosterItems[i].setData(boosterIds[i]);
        }
    }

    /// <summary>Once the level is over, the bar has nothing to offer until the next one.</summary>
    public void Leave() => Fade(0);

    protected override void OnCreate()
    {
        group = Node.GetOrAdd<UiGroup>();
        boosterItems = Node.GetAll<BoosterItem>();
        settingButton = Node.Get<Button>("bg/SettingButton");
        settingButton.Clicked.Add(SettingButtonClick);
    }

    protected override void OnStart()
    {
        EventManager.Subscribe(EventManagerType.LevelBonus, OnLevelBonus);
        BackEventManager.Subscribe(OnBack, 0, nameof(LevelBottom));
    }

    protected override void OnDestroy()
    {
        EventManager.Unsubscribe(EventManagerType.LevelBonus, OnLevelBonus);
        BackEventManager.UnSubscribe(OnBack, 0);
    }

    /// <summary>The back key puts back the booster that is being aimed.</summary>
    private bool OnBack() => boosterItems.Exists(static item => item.OnBack());

    private void OnLevelBonus(object? arg) => Leave();

    private void Fade(float opacity)
    {
        group.TakesTouches = opacity > 0;
        group.FadeTo(opacity, FadeTime, Eases.Out);
    }

    /// <summary>The level can only be paused between two moves.</summary>
    private static void SettingButtonClick()
    {
        if (GuideManager.Instance.CanInteractive() && SessionInfo.current is { mBooster.Count: 0, rule: { } rule } && rule.GetMode() == PlayingMode.Wait)
        {
            PopWindowBuilder.Pop(PopName.GameSettingViewPanel);
        }
    }
}
