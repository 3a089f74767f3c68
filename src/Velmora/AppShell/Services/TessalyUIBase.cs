using Velmora.AppShell.Windows;

namespace Velmora.AppShell.Services;

/// <summary>Opens the popups that several screens need. This one opens none: whoever waits for one goes on at once.</summary>
public class TessalyUIBase
{
    public virtual Showing ShowRateUSUI(bool autoShow) => Showing.Over();

    public virtual Showing ShowLikeUsUI() => Showing.Over();

    /// <summary>Offers lives.</summary>
    public virtual Showing ShowAddStrengthUI() => Showing.Over();

    public virtual Showing ShowBuyDiamondUI() => Showing.Over();

    public virtual Showing ShowEmailPanel(string popEmailID) => Showing.Over();

    public virtual Showing ShowContactUSUI() => Showing.Over();

    public virtual Showing ShowFacebookBindFail() => Showing.Over();

    /// <summary>Says that the network fails. "OK" means that the player wants to try again.</summary>
    public virtual Showing ShowNoWifiTipPanel() => Showing.Over();

    /// <summary>Lets the player go on, whoever is still waiting for something: it is his turn now.</summary>
    public virtual void CloseUIMask()
    {
    }

    public virtual Showing ShowToBeContinueUI() => Showing.Over();

    public virtual Showing ShowToFacebookAwardsUI() => Showing.Over();

    public virtual Showing ShowContactBF() => Showing.Over();

    public virtual Showing ShowStarterPack() => Showing.Over();
}
