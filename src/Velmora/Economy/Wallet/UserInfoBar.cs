using System.Globalization;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Economy.Wallet;

/// <summary>The player's cash and coins as they are now. His lives beside them have a slot of their own.</summary>
public sealed class UserInfoBar : StageletBehaviour, IUiElement
{
    public Label? CashCountText { get; set; }

    public Label? CoinCountText { get; set; }

    public void RefreshData()
    {
        Show(CashCountText, MUserInfoManager.Instance.GetCashs());
        Show(CoinCountText, MUserInfoManager.Instance.GetCoins());
    }

    protected override void OnCreate()
    {
        MUserInfoManager.Instance.AddObserver(OnWalletChange);
        RefreshData();
    }

    protected override void OnDestroy() => MUserInfoManager.Instance.RemoveObserver(OnWalletChange);

    private static void Show(Label? label, int amount)
    {
        if (label.Alive() is { } shown)
        {
            shown.Text = amount.ToString("N0", CultureInfo.CurrentCulture);
        }
    }

    /// <summary>Whoever counts the amounts up by himself wants the old ones to stay.</summary>
    private void OnWalletChange(int type, int value, bool isCountedUp)
    {
        if (!isCountedUp)
        {
            RefreshData();
        }
    }
}
