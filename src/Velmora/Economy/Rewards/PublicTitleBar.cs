using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Rewards;

/// <summary>The player's counters over a window, to which rewards fly and where they are counted up.</summary>
public sealed class PublicTitleBar : StageletBehaviour, IUiElement
{
    /// <summary>How high a reward springs first, and how far it may stray towards the middle, in world units.</summary>
    private const float Leap = 1.6f;
    private const float Stray = 1.5f;

    private const int MostPieces = 6;
    private const float TimeBetweenPieces = .06f;

    private int flying;
    private int inAir;
    private int counted;

    public float flyTime { get; set; } = .8f;

    public float numIncreaseTime { get; set; } = .5f;

    /// <summary>Whether everything has arrived.</summary>
    public bool HasAll => inAir == 0;

    /// <summary>Whether everything has arrived and been counted.</summary>
    public bool IsStill => flying == 0;

    private LifeSlot Lives => Node.Get<LifeSlot>("Energy");

    public static int GetSound(int goods) => goods switch
    {
        GoodsId.Coin => TessalyCommonConst.Coins_Sound_ID,
        GoodsId.Cash or GoodsId.Medal => TessalyCommonConst.Cash_Sound_ID,
        GoodsId.Life or GoodsId.InfiniteLife => TessalyCommonConst.Lives_Sound_ID,
        _ => TessalyCommonConst.Goods_Sound_ID,
    };

    /// <summary>Shows what the player has, without what is still to fly there.</summary>
    public void Show(IReadOnlyCollection<AddGoodData> awaited)
    {
        Set(GoodsId.Coin, MUserInfoManager.Instance.GetCoins());
        Set(GoodsId.Cash, MUserInfoManager.Instance.GetCashs());
        foreach (var line in awaited)
        {
            Node.Find(GetSlot(line.type)).SetActive(true);
            Set(line.type, line.beforeValue);
        }
    }

    /// <param name="picture">Flies from where it is, in a curve, and shrinks to the size of its counter. Money comes out of it piece by piece.</param>
    /// <param name="line">What it stands for.</param>
    public void Receive(Scenode picture, AddGoodData line)
    {
        flying++;
        var icon = Node.Find(GetSlot(line.type) + "/Icon");
        var start = picture.Transform.Position;
        var bend = start + new Vector3(Dice.Range(0, start.X > 0 ? -Stray : Stray), Leap, 0);
        picture.SetParent(Node);
        if (line.type is not (GoodsId.Coin or GoodsId.Cash))
        {
            Fly(picture, icon, bend, 0).Then(() => Count(icon, line));
            return;
        }

        Fly(CreatePiece(icon, picture), icon, bend, 0).Then(() => Count(icon, line));
        for (int i = 1; i < Math.Min(line.addValue, MostPieces); i++)
        {
            Fly(CreatePiece(icon, picture), icon, bend, i * TimeBetweenPieces);
        }

        picture.Transform.ScaleTo(0, MostPieces * TimeBetweenPieces, Eases.In).Then(picture.Destroy);
    }

    private static string GetSlot(int goods) => goods switch
    {
        GoodsId.Coin => "Coin",
        GoodsId.Cash => "Banknode",
        GoodsId.Life or GoodsId.InfiniteLife => "Energy",
        GoodsId.Medal => "Medal",
        _ => "MatchGoods",
    };

    private static void Greet(Scenode icon)
    {
        icon.Transform.LocalScale = new(1.2f);
        icon.Transform.ScaleTo(1, .2f);
    }

    private Scenode CreatePiece(Scenode icon, Scenode picture)
    {
        var piece = new Scenode("Piece", Node);
        var image = piece.Add<Image>();
        (image.Sprite, image.IsTarget) = (icon.Get<Image>().Sprite, false);
        piece.Rect.Size = new Vector2(MathF.Min(picture.Rect.Width, picture.Rect.Height) * .7f);
        piece.Transform.Position = picture.Transform.Position;
        return piece;
    }

    /// <summary>It is gone when it has arrived.</summary>
    private Tween Fly(Scenode piece, Scenode icon, Vector3 bend, float delay)
    {
        inAir++;
        var flight = piece.Transform.FlyAfter(bend, () => icon.IsAlive() ? icon.Transform.Position : null, flyTime, Eases.InOut).After(delay);

        // As fast as it flies: the counters lie at the screen's edge, and none shall stick out.
        piece.Transform.ScaleTo(icon.Rect.Width / piece.Rect.Width, flyTime, Eases.InOut).After(delay);
        return flight.Then(() =>
        {
            inAir--;
            piece.Destroy();
            Greet(icon);
        });
    }

    private void Count(Scenode icon, AddGoodData line)
    {
        TessalyCommon.Instance.m_Music.PlaySound(GetSound(line.type));

        // Several lines may count on one counter, each to its end. The first step comes at once, so that nobody waits for one more.
        Tweens.Start(icon, $"count {counted++}", numIncreaseTime, share => Set(line.type, (int)Math.Min(line.beforeValue + Math.Ceiling((double)line.VisibleAmount * share), int.MaxValue))).Then(() =>
        {
            if (--flying == 0)
            {
                Lives.ShowPresent();
            }
        });
    }

    private void Set(int goods, int amount)
    {
        switch (goods)
        {
            case GoodsId.Life:
                Lives.HeldLives = amount;
                break;
            case GoodsId.InfiniteLife:
                Lives.HeldInfiniteSeconds = amount;
                break;
            case GoodsId.Coin or GoodsId.Cash or GoodsId.Medal:
                Node.Get<Label>(GetSlot(goods) + "/Count").Text = amount.ToString("N0", CultureInfo.CurrentCulture);
                break;
            default:
                Node.Get<Label>("MatchGoods/LevelText").Text = LocaleConfigManager.Instance.GetLocalizedStringWithFormat(
                    "&key.UI_MATCH_HUD_Level",
                    MUserInfoManager.Instance.GetLevel().ToString(CultureInfo.CurrentCulture));
                break;
        }
    }
}
