using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.Board.Effects;
using Velmora.Board.View;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>The bar above the board: moves, goals, the level's number, and at the end the coins that it brings.</summary>
public sealed class LevelTop : StageletBehaviour, IUiElement
{
    /// <summary>As long as a coin flies, and a little longer.</summary>
    private const float CountingTime = .55f;
    private const int Rings = 5;

    private readonly SharedFlash flash = new();
    private LevelDog dog = null!;
    private Label levelText = null!;
    private Label bonusCount = null!;
    private TargetPanel goals = null!;
    private Scenode levelBonus = null!;
    private string levelKey = "";
    private bool isListening;
    private int shownCoins;

    public Label moveCount { get; private set; } = null!;

    /// <summary>Where the coins of the bonus fly.</summary>
    public Scenode bonusTarget { get; private set; } = null!;

    /// <summary>Which level it is, as the player reads it.</summary>
    public string Title => levelText.Text;

    /// <summary>Shows the current session, from now on also what changes in it.</summary>
    public void Init()
    {
        if (!isListening)
        {
            isListening = true;
            EventManager.Subscribe(EventManagerType.MoveCountChange, MoveCountChange);
            EventManager.Subscribe(EventManagerType.LevelBonus, showLevelBonus);
            EventManager.Subscribe(EventManagerType.LevelBonusStep, bonusStep);
        }

        levelText.Text = LocaleConfigManager.Instance.GetLocalizedStringWithFormat(levelKey, SessionInfo.current.played.Title);
        moveCount.Text = SessionInfo.current.GetMovesCount().ToString(CultureInfo.CurrentCulture);
        levelBonus.SetActive(false);
        Fade(1);
        dog.DogAnimationChange(DogAnimation.stand);
        goals.Fill();
    }

    public void clear()
    {
        if (isListening)
        {
            isListening = false;
            EventManager.Unsubscribe(EventManagerType.MoveCountChange, MoveCountChange);
            EventManager.Unsubscribe(EventManagerType.LevelBonus, showLevelBonus);
            EventManager.Unsubscribe(EventManagerType.LevelBonusStep, bonusStep);
        }

        goals.Clear();
    }

    /// <summary>The level is over: a window takes its place, until the next one begins.</summary>
    public void Leave() => Fade(0);

    /// <summary>There is only one dog: while he sits on a window, he is missing here, and he comes back when that has gone.</summary>
    public void ShowDog(bool isShown) => Node.Find("bg/DogCanvas/Seat").Transform.ScaleTo(isShown ? 1 : 0, .1f).After(isShown ? .15f : 0);

    protected override void OnCreate()
    {
        dog = Node.Get<LevelDog>("bg/DogCanvas/Seat/dog");
        var content = Node.Find("content");
        moveCount = content.Get<Label>("moveCount");
        levelText = content.Get<Label>("LevelText");
        goals = content.Get<TargetPanel>("goals");
        levelBonus = content.Find("LevelBonus");
        bonusTarget = levelBonus.Find("Coin");
        bonusCount = levelBonus.Get<Label>("Count");

        // It is read while coins arrive.
        bonusCount.Node.Layer = BoardLayers.Numbers;
        levelKey = levelText.Text;
        TextLocaleHelper.SetTextLocale(Node, withInactive: true);
        levelText.Text = "";
    }

    protected override void OnDestroy() => clear();

    private void Fade(float opacity) => Node.GetOrAdd<UiGroup>().FadeTo(opacity, .2f, Eases.Out);

    private void MoveCountChange(object? arg)
    {
        moveCount.Text = SessionInfo.current.GetMovesCount().ToString(CultureInfo.CurrentCulture);
        Pop(moveCount.Node);
    }

    /// <summary>The goals are met: coins take their place.</summary>
    private void showLevelBonus(object? arg)
    {
        goals.Clear();
        levelBonus.SetActive(true);
        CountCoins(); // The first one shines where it will lie when all has grown.
        levelBonus.Transform.LocalScale = default;
        levelBonus.Transform.ScaleTo(1, .25f, Eases.BackOut);
        shownCoins = 0;
        bonusStep(null);
    }

    private void bonusStep(object? arg)
    {
        int coins = LevelHelper.Instance.LevelClearReward;
        Tweens.Count(bonusCount, shownCoins, coins, CountingTime, number =>
        {
            shownCoins = number;
            bonusCount.Text = number.ToString(CultureInfo.CurrentCulture);
        });
    }

    public void PointAtMoves() => Pop(moveCount.Node, 1.5f);

    /// <summary>One has landed.</summary>
    public void TakeCoin()
    {
        Pop(bonusTarget);
        if (LevelShow.current.ToBoard(bonusTarget) is { } place && flash.TryBegin())
        {
            EffectManager.Show("coins-arrive", new Cue(place));
        }
    }

    /// <summary>Lets them ring, one after another.</summary>
    public void CountCoins() => StartRoutine(RingCoins());

    private IEnumerator<Wait> RingCoins()
    {
        for (int i = 0; i < Rings; i++)
        {
            EffectManager.PlaySound("coins_arrive");
            TakeCoin();
            yield return Wait.Seconds(CountingTime / Rings);
        }
    }

    private static void Pop(Scenode node, float size = 1.2f)
    {
        node.Transform.LocalScale = new Vector3(size);
        node.Transform.ScaleTo(1, .25f);
    }
}
