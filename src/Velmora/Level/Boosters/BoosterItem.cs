/*
 * Runs one booster button: it shows stock, lock or plus sign, and turns clicks into a choice or
 * its withdrawal. setData ties the button to a shop row and subscribes to the booster events;
 * Clear undoes both. A click passes through UseBooster, which checks the guide, the lock, the
 * board and the stock before Choose puts the template into the session's queue. The highlight goes
 * out through the launch, cancel and over events, so that the button follows the booster's real
 * course.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>
/// A booster's place below the board: how many the player owns, or from which level on there are any. A click chooses it, another one
/// puts it back.
/// </summary>
public sealed class BoosterItem : StageletBehaviour, IUiElement
{
    /// <summary>While it is chosen it stands before what darkens the screen.</summary>
    private const int ChosenLift = 6;
    private const float ChosenSize = 1.08f;

    private static readonly Vector2 ToastPlace = new(0, 90);

    /// <summary>
    /// Zero means that the button has no data and holds no subscriptions; Clear goes by this.
    /// </summary>
    private int boosterId;
    private int packageId;
    private bool isLocked;

    /// <summary>The player aims it.</summary>
    public bool selected { get; private set; }

    /// <param name="packageId">The row of the shop that sells it.</param>
    public void setData(int packageId)
    {
        // Drops the old subscriptions first, so that a second call does not leave the handlers
        // subscribed twice. If the row is unknown, the button stays cleared.
        Clear();
        if (TableManager.Instance.GetTableByID<TableMShop>(packageId) is { } package)
        {
            this.packageId = packageId;
            boosterId = int.Parse(package.itemID, CultureInfo.InvariantCulture);
            EventManager.Subscribe(EventManagerType.BoosterChange, BoosterChange);
            EventManager.Subscribe(EventManagerType.BoosterLaunch, OnLaunch);
            EventManager.Subscribe(EventManagerType.BoosterCancle, OnOver);
            EventManager.Subscribe(EventManagerType.BoosterOver, OnOver);
            Refresh();
        }
    }

    public void Clear()
    {
        // Makes a second call harmless, as when OnDestroy follows an earlier Clear.
        if (boosterId != 0)
        {
            boosterId = 0;
            hightLight(false);
            EventManager.Unsubscribe(EventManagerType.BoosterChange, BoosterChange);
            EventManager.Unsubscribe(EventManagerType.BoosterLaunch, OnLaunch);
            EventManager.Unsubscribe(EventManagerType.BoosterCancle, OnOver);
            EventManager.Unsubscribe(EventManagerType.BoosterOver, OnOver);
        }
    }

    /// <summary>Puts it back if it is chosen.</summary>
    public bool OnBack() => selected && UseBooster();

    protected override void OnCreate() => Node.Get<Button>().Clicked.Add(() => UseBooster());

    protected override void OnDestroy() => Clear();

    /// <returns>Whether it was put back.</returns>
    private bool UseBooster()
    {
        // Stands before the test of selected, so the guide can also keep the player from putting a
        // booster back.
        if (!GuideManager.Instance.CanInteractive(boosterId))
        {
            return false;
        }

        if (selected)
        {
            EffectManager.PlaySound("toggle_off");
            // The highlight is not touched here: Cancel fires BoosterCancle, and OnOver answers
            // it. If the booster refuses to be cancelled, no event comes and the button stays lit.
            BoosterAssistant.main.Cancel();
            return true;
        }

        if (StoreManager.Instance.GetTableGoods(boosterId) is not { } goods)
        {
            return false;
        }

        if (isLocked)
        {
            EffectManager.PlaySound("refusal");
            ToastManager.Instance.ShowCustomMessage(GetLevelText(goods), Transform, ToastPlace);
            return false;
        }

        LevelHelper.Instance.isUseBooster = true;
        if (!BoosterAssistant.CanChoose())
        {
            return false;
        }

        if (MUserInfoManager.Instance.GetGoodsCount(boosterId) < 1)
        {
            // Once the window answers true, the whole click runs again from the guide check on,
            // because board and stock may have changed meanwhile.
            PopWindowBuilder.Pop(PopName.GameBuyItemPanel, packageId).When(true, () => UseBooster());
        }
        else if (Content.GetPrefab<IBooster>(goods.Prefab, ContentType.Booster) is { } booster)
        {
            Choose(booster);
        }
        else
        {
            Log.Error($"There is no booster '{goods.Prefab}'.");
        }

        return false;
    }

    private void Choose(IBooster booster)
    {
        hightLight(true);
        EffectManager.PlaySound("panel_open");
        // CanChoose asks for an empty queue, so from here on no other button can add its booster
        // until the queue is emptied.
        SessionInfo.current.mBooster.Add(booster);
        // Sends the shop row, not the booster's id: BoosterTip looks up name, picture and sentence
        // by it.
        EventManager.Fire(EventManagerType.BoosterSelected, packageId);
        GuideManager.Instance.NextGuide();
    }

    private void hightLight(bool isChosen)
    {
        // The events reach all subscribed buttons; those whose state stays the same skip the tween
        // and the refresh.
        if (selected != isChosen)
        {
            selected = isChosen;
            Node.Lift = isChosen ? ChosenLift : 0;
            Node.Find("Light").SetActive(isChosen);
            Transform.ScaleTo(isChosen ? ChosenSize : 1, .2f, Eases.BackOut);
            Refresh();
        }
    }

    private void OnLaunch(object? arg)
    {
        // Only the chosen button may send the dog's event; without this test each subscribed
        // button would fire it.
        if (selected)
        {
            EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.amazed);
            hightLight(false);
        }
    }

    private void OnOver(object? arg) => hightLight(false);

    /// <summary>What a won level brings is seen in the next one.</summary>
    private void BoosterChange(object? goodsId)
    {
        // The pattern also lets the refresh through when there is no session at all; only a won
        // one holds it back.
        if (SessionInfo.current is not { played.Result: LevelResult.Won })
        {
            Refresh();
        }
    }

    private static string GetLevelText(TableGoods goods) => string.Create(CultureInfo.CurrentCulture, $"Lv.{goods.UnlockLevel}");

    private void Refresh()
    {
        if (StoreManager.Instance.GetTableGoods(boosterId) is not { } goods)
        {
            return;
        }

        int count = MUserInfoManager.Instance.GetGoodsCount(boosterId);
        // Stored for UseBooster, which goes by the value of the last refresh when a click comes.
        isLocked = BoosterLock.IsLocked(boosterId);
        var icon = Node.Get<Image>("BoosterIcon");
        icon.Sprite = AssetLoaderUtils.GetSprite(AssetLoaderUtils.goods_prefix, "goods_" + goods.Icon);
        icon.Alpha = isLocked ? .35f : 1;
        icon.Node.GetOrAdd<UiGroup>().IsGrey = isLocked;
        Node.Find("LockImage").SetActive(isLocked);
        // At most one of lock, count and plus is visible: an unlocked button shows the count at 3
        // and the plus at 0, and while chosen it shows neither.
        Node.Find("CountImage").SetActive(!isLocked && !selected && count > 0);
        Node.Find("PlusImage").SetActive(!isLocked && !selected && count < 1);
        Node.Get<Label>("CountImage/Count").Text = count.ToString(CultureInfo.CurrentCulture);
        Node.Get<Label>("LockImage/Level").Text = GetLevelText(goods);
    }
}
