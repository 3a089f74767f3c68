namespace Velmora.AppShell.Services;

/// <summary>The game's pages on other platforms. This one has none.</summary>
public class TessalyUtilsBase
{
    public virtual void OpenFacebookFanpage()
    {
    }

    public virtual void OpenInstagramFanpage()
    {
    }

    public virtual void OpenTwitterFanpage()
    {
    }

    public virtual bool IsFacebookLogin() => false;

    /// <summary>Called once during the start.</summary>
    public virtual void GameInit()
    {
    }
}
