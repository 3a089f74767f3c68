/*
 * Sells a package of extra moves and special pieces for coins. Show derives the package id, the
 * template name and the price from the number the window was opened with, and Buy later relies on
 * these three fields. Wake unlocks both buttons after a short wait. A purchase queues the booster
 * and closes with Use, a refusal closes with UnUse. ShowLoss is the step that a derived window
 * replaces to show other stakes.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Board.Contents;
using Velmora.ClientCore.Config;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Level.Display;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>
/// The moves have run out: sells more of them. It is opened with how often the player has played on in this level, and answers with a
/// <see cref="SelectMoveBooster"/>.
/// </summary>
public class GameFailPanelController : PopWindow<int>
{
    private const int FirstPackage = 2001;
    private const int Offers = 5;

    /// <summary>Whoever still taps on the board buys nothing, and doesn't give the level up either.</summary>
    private const float TimeToWake = .7f;

    private const float PieceSize = 84;
    private const float OfferWidth = 530;

    private bool isAwake;
    private int boosterId;
    private string boosterName = "";
    private int coin;

    /// <summary>Nobody presses that key by mistake.</summary>
    public override bool OnBack()
    {
        Decline();
        return true;
    }

    protected override void Initialize()
    {
        CloseButton!.Clicked.Add(() =>
        {
            if (isAwake)
            {
                Decline();
            }
        });
        Node.Get<Button>("BuyItemButton/GreenImage").Clicked.Add(Buy);
    }

    protected override void Show()
    {
        // Each further retry moves on to the next package until the last one repeats: 0 gives 2001
        // and AddMoveBooster_1, while 4 and 7 both give 2005 and AddMoveBooster_5.
        int offer = Math.Clamp(Data, 0, Offers - 1);
        boosterId = FirstPackage + offer;
        boosterName = string.Create(CultureInfo.InvariantCulture, $"AddMoveBooster_{offer + 1}");
        // A package missing from the table gets the price 0, which Buy refuses, so it can't be had
        // for nothing.
        coin = TableManager.Instance.GetTableByID<TableMShop>(boosterId)?.price ?? 0;
        Node.Get<Label>("BuyItemButton/GreenImage/Layout/CoinNumberText").Text = coin.ToString(CultureInfo.CurrentCulture);
        ShowOffer();
        ShowLoss();
        ShowDogAtTop(false);
        StartRoutine(Wake());
    }

    /// <summary>
    /// Undoes the hiding in Show, whichever answer closes the window.
    /// </summary>
    protected override void OnDismiss() => ShowDogAtTop(true);

    /// <summary>What goes with the level if the player declines.</summary>
    protected virtual void ShowLoss() =>
        Node.Get<Label>("LossText").Text = LocaleConfigManager.Instance.GetLocalizedString("&key.UI_MATCH_RESULT_FAIL_" + (Stakes.HasLife ? "Loss" : "Free"));

    private static void ShowDogAtTop(bool isShown)
    {
        // Without a level on screen there is no dog to switch, and the call does nothing.
        if (LevelStart.main != null)
        {
            LevelStart.main.levelTop.ShowDog(isShown);
        }
    }

    private IEnumerator<Wait> Wake()
    {
        yield return Wait.Seconds(TimeToWake);
        isAwake = true;
    }

    /// <summary>The moves, and a picture of each special piece that comes with them.</summary>
    private void ShowOffer()
    {
        var row = Node.Find("BgImage/Offer");
        row.Get<Label>("AddText").Text = LocaleConfigManager.Instance.GetLocalizedStringWithFormat(
            "&key.UI_MATCH_RESULT_FAIL_Msg", PopWindowBuilder.GetMoveCount(boosterId).ToString("N0", CultureInfo.CurrentCulture));
        foreach (var (goods, count) in PopWindowBuilder.GetABTestItemData(boosterId))
        {
            // The condition on the goods keeps the loop from starting for extra moves, since the
            // label above already states their number. Two rockets, by contrast, give two
            // pictures.
            for (int i = 0; i < count && goods != GoodsId.ExtraMoves; i++)
            {
                var piece = new Scenode("Piece", row).Add<Image>();
                piece.Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(goods);
                piece.Rect.Size = new Vector2(PieceSize);
            }
        }

        row.Get<Row>().Arrange();
        // Shrinks a row that is too wide but never enlarges one: a width of 1060 gives the scale
        // 0.5, a width of 400 keeps 1. The pictures have to be added and arranged before the width
        // is read.
        row.Transform.LocalScale = new Vector3(MathF.Min(1, OfferWidth / row.Rect.Width));
    }

    private void Decline() => CloseWith(SelectMoveBooster.UnUse);

    private void Buy()
    {
        // Ignores taps on a window that isn't open, taps before Wake has finished, and packages
        // without a price.
        if (!mIsOpen || !isAwake || coin < 1)
        {
            return;
        }

        // Too few coins lead to the shop for more. Nothing has been spent or queued at this point,
        // and the window gives no answer yet.
        if (MUserInfoManager.Instance.GetCoins() < coin)
        {
            StepAsideFor(TessalyCommon.Instance.m_UI.ShowBuyDiamondUI());
            return;
        }

        // Nothing is paid for what can't be delivered.
        if (Content.GetPrefab<AddMoveBooster>(boosterName, ContentType.Booster) is not { } booster)
        {
            Log.Error($"There is no booster '{boosterName}'.");
            return;
        }

        // Everything below depends on the payment having succeeded. The booster has to be in the
        // queue before the window answers Use, because that answer says that the level goes on.
        if (MUserInfoManager.Instance.ConsumeCoin(coin, new TessalyPosData { m_Pos = TessalyPos.UseCoinPlayOn, m_Params = [boosterId] }))
        {
            LevelHelper.Instance.retrySelectBooster = boosterId;
            RestartConfig.Instance.ConsumeCoin += coin;
            PopWindowBuilder.AddItem(boosterId, booster);
            CloseWith(SelectMoveBooster.Use);
        }
    }
}
