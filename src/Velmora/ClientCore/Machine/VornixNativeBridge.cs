using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.ClientCore.Account;

namespace Velmora.ClientCore.Machine;

/// <summary>What the game asks of the platform that it runs on; here that is a desktop.</summary>
public static class VornixNativeBridge
{
    private static readonly Version Version = typeof(VornixNativeBridge).Assembly.GetName().Version!;
    private static readonly PerGame<PrivacyDialog?> Dialog = new();
    private static readonly PerGame<Action<string>?> Browser = new();

    private static IHost Host => RunningGame.Current.Host;

    public static int GetVersionCode() => ToCode(Version);

    /// <summary>Grows with every release: 1.2.3 gives 1002003.</summary>
    public static int ToCode(Version version) => (version.Major * 1000 + version.Minor) * 1000 + version.Build;

    public static string GetVersionName() => Version.ToString(3);

    public static string getDeivceId() => Host.Device.UniqueId;

    public static string getDeviceType() => "Desktop";

    /// <summary>The purchases that the store still has to deliver, as a JSON array.</summary>
    public static string getPurchases() => SdkContext.Current.StorePurchases();

    public static bool IsFacebookInstalled() => false;

    /// <summary>Set by the user interface, which also says when a page can't be opened. A desktop has no apps of these networks, so their pages open there.</summary>
    public static void SetBrowser(Action<string> open) => Browser.Value = open;

    public static void OpenFacebookAndroid(string facebookUrl, string pageId) => OpenPage(facebookUrl);

    public static void OpenTwitterAndroid(string name, string pageId) => OpenPage("https://twitter.com/" + name);

    public static void OpenInstagramAndroid(string name, string pageId) => OpenPage("https://www.instagram.com/" + name);

    /// <summary>Whether the messenger took the message; without one the caller shares in another way.</summary>
    public static bool FBMessagerShare(string linkUrl, string imageUrl, string pageId, string title, string subTitle, string buttonText) => false;

    /// <summary>Set by the user interface, which draws the dialog.</summary>
    public static void SetPrivacyDialog(PrivacyDialog dialog) => Dialog.Value = dialog;

    /// <summary>Asks for the player's consent. The answer comes later and goes to the <see cref="IPrivacyReceiver"/> on the scene object of the given name.</summary>
    public static void ShowPrivacy(
        string title, string message, string linkTitle, string linkUrl, string agreeTitle, string cancelTitle, string receiver)
    {
        var dialog = Dialog.Value ?? throw new InvalidOperationException("No privacy dialog is set.");
        dialog(new PrivacyTexts(title, message, linkTitle, linkUrl, agreeTitle, cancelTitle), hasAgreed =>
        {
            var asker = SceneLoader.FindAll<IPrivacyReceiver>().Find(found => ((StageletBehaviour)found).Node.Name == receiver);
            if (!asker.IsAlive())
            {
                Log.Error($"'{receiver}' is gone and can't hear the answer to the privacy dialog.");
            }
            else if (hasAgreed)
            {
                asker.OnPrivacyAccepted("");
            }
            else
            {
                asker.OnPrivacyRefused("");
            }
        });
    }

    private static void OpenPage(string address) => (Browser.Value ?? throw new InvalidOperationException("No browser is set."))(address);
}
