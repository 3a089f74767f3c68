using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Velmora.Decoration.Story;

/// <summary>The player's counters over a popup, to which prizes fly and where they are counted up.</summary>
public sealed class PrizeBar : StageletBehaviour, IUiElement
{
    private const int CoinsSound = 100101;
    private const int OtherSound = 100102;
    private const float FlyTime = .8f;
    private const float NumIncreaseTime = .5f;

    /// <summary>How high a prize springs first, and how far it may stray to the side, in world units.</summary>
    private const float Leap = 2.5f;
    private const float Stray = 1.5f;

    private readonly Dictionary<int, int> amounts = [];
    private int flying;

    /// <summary>Whether everything has arrived and been counted.</summary>
    public bool IsStill => flying == 0;

    public static int GetSound(int goods) => goods == GoodsId.Coin ? CoinsSound : OtherSound;

    /// <summary>Shows what the player has now. Gifts don't change it until they arrive.</summary>
    public void ShowAmounts()
    {
        var lives = MLifeManager.Instance;
        Set(GoodsId.Coin, MUserInfoManager.Instance.GetCoins());
        Set(GoodsId.Cash, MUserInfoManager.Instance.GetCashs());
        Set(GoodsId.InfiniteLife, lives.InfiniteLife() ? lives.life.RemainingInfiniteSeconds() : 0);
    }

    /// <param name="picture">Flies in a curve and shrinks to the size of its counter.</param>
    /// <param name="prize">What it stands for.</param>
    internal void Receive(Scenode picture, Prize prize)
    {
        flying++;
        var icon = Node.Find(GetSlot(prize.Goods) + "/Icon");
        var (start, end) = (picture.Transform.Position, icon.Transform.Position);
        picture.SetParent(Node);
        picture.Transform.FlyAlong([start + new Vector3(Dice.Range(-Stray, Stray), Leap, 0), end], FlyTime, Eases.InOut).Then(() => Count(picture, icon, prize));
        picture.Transform.ScaleTo(icon.Rect.Width / picture.Rect.Width, FlyTime, Eases.In);
    }

    private static string GetSlot(int goods) => goods switch
    {
        GoodsId.Coin => "Coin",
        GoodsId.Cash => "Banknode",
        _ => "Energy",
    };

    private void Count(Scenode picture, Scenode icon, Prize prize)
    {
        picture.Destroy();
        TessalyCommon.Instance.m_Music.PlaySound(GetSound(prize.Goods));
        icon.Transform.LocalScale = new(1.2f);
        icon.Transform.ScaleTo(1, .2f);
        int before = amounts[prize.Goods];
        Tweens.Count(icon, before, before + prize.Amount, NumIncreaseTime, amount => Set(prize.Goods, amount)).Then(() => flying--);
    }

    private void Set(int goods, int amount)
    {
        amounts[goods] = amount;
        Node.Get<Label>(GetSlot(goods) + "/Count").Text = goods != GoodsId.InfiniteLife ? amount.ToString("N0", CultureInfo.CurrentCulture)
            : amount > 0 ? CommonUtil.SecondToTimeFormat(amount)
            : "";
    }
}
