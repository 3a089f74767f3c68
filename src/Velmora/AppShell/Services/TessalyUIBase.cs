namespace Velmora.AppShell.Services;

/// <summary>Opens the popups that several screens need. This one opens none.</summary>
public class TessalyUIBase
{
    public virtual void ShowRateUSUI(Action? callback, bool autoShow)
    {
    }

    public virtual void ShowLikeUsUI(Action? callback)
    {
    }

    public virtual void ShowAddStrengthUI(Action<int>? callback)
    {
    }

    public virtual void ShowBuyDiamondUI()
    {
    }

    public virtual void ShowEmailPanel(string popEmailID)
    {
    }

    public virtual void ShowContactUSUI(Action? callBack)
    {
    }

    public virtual void ShowFacebookBindFail(Action? retryCallback)
    {
    }

    public virtual void ShowNoWifiTipPanel(Action? retryCallback)
    {
    }

    public virtual void CloseUIMask()
    {
    }

    public virtual void ShowToBeContinueUI()
    {
    }

    public virtual void ShowToFacebookAwardsUI()
    {
    }

    public virtual void ShowContactBF(Action? retryCallback)
    {
    }

    public virtual void ShowStarterPack()
    {
    }
}
