using System.Globalization;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Texts;

namespace Velmora.Economy.Wallet;

/// <summary>Lets its label say how many coins the player has. Whatever costs coins needs it: in a level no counter shows them.</summary>
public sealed class OwnCoins : StageletBehaviour, IUiElement
{
    protected override void OnCreate()
    {
        MUserInfoManager.Instance.AddObserver(OnWalletChange);
        Refresh();
    }

    protected override void OnDestroy() => MUserInfoManager.Instance.RemoveObserver(OnWalletChange);

    private void OnWalletChange(int type, int value, bool isCountedUp) => Refresh();

    private void Refresh() => Node.Get<Label>().Text = LocaleConfigManager.Instance.GetLocalizedStringWithFormat(
        "&key.UI_OWN_COINS", MUserInfoManager.Instance.GetCoins().ToString("N0", CultureInfo.CurrentCulture));
}
