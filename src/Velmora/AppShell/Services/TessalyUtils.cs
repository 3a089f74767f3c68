/*
 * Opens the game's social pages with names, ids and addresses taken from CommunityPages, and
 * answers whether the player is logged in to Facebook. GameInit only starts the request for the
 * advertising id; the result reaches SystemInfomation through a callback, so code that runs right
 * after it can't count on the id.
 */
using Velmora.AppShell.Leaving;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Utilities;
using Velmora.Net.Facebook;

namespace Velmora.AppShell.Services;

/// <summary>Leads to the game's pages on other platforms.</summary>
public sealed class TessalyUtils : TessalyUtilsBase
{
    private static CommunityPages Pages => CommunityPages.Instance;

    public override bool IsFacebookLogin() => FacebookManager.IsLoggedIn();

    /// <summary>Asks for the number by which advertisers know the machine, which may take a while.</summary>
    public override void GameInit() =>
        Utils.GetADIDByPlatformAsync(static (adid, hasSucceeded, _) => SystemInfomation.ReceiveADID(hasSucceeded, adid));

    public override void OpenFacebookFanpage()
    {
        // The app gets both the address and the page's id; without the app, the address alone
        // opens as a web page.
        if (VornixNativeBridge.IsFacebookInstalled())
        {
            VornixNativeBridge.OpenFacebookAndroid(Pages.Facebook, Pages.FacebookId);
        }
        else
        {
            WebPage.Open(Pages.Facebook);
        }
    }

    public override void OpenInstagramFanpage() => VornixNativeBridge.OpenInstagramAndroid(Pages.InstagramName, Pages.InstagramId);

    public override void OpenTwitterFanpage() => VornixNativeBridge.OpenTwitterAndroid(Pages.TwitterName, Pages.TwitterId);
}
