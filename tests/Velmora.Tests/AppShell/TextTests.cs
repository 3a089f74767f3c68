/*
 * Checks which text a player gets for a key or a number, and whether the texts fit their labels.
 * Keys are looked up in LocaleConfigManager, which has to be initialised first; older texts come
 * from LanguageManager by number and language. The tests for room open windows or a test ad, let a
 * frame or more pass and then measure the labels with Fits.
 */
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Ads;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Resources;
using Velmora.DebugTools;
using Velmora.Economy.Wallet;
using Velmora.Plugins.TestAds;

namespace Velmora.Tests.AppShell;

public sealed class TextTests : IDisposable
{
    private const string Windows = "ResCommon/Export/UI/";

    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("&key.UI_GENERAL_BUTTON_Ok", "OK")]
    [InlineData("&key.UI_NOBODY_WROTE_IT", "UI_NOBODY_WROTE_IT")]
    [InlineData("&keyUI_GENERAL_BUTTON_Ok", "I_GENERAL_BUTTON_Ok")]
    [InlineData("&key", "")]
    [InlineData("Alert!", "Alert!")]
    [InlineData("", "")]
    [InlineData(null, "")]
    [InlineData("&key.UI_MATCH_HUD_Level", "Level 7", "7")]
    [InlineData("&key.UI_INVITE_SUCCESS_Content", "You get 500 coins once your friend has passed level 9.", "500", "9")]
    [InlineData("&key.UI_INVITE_SUCCESS_Content", "You get {0} coins once your friend has passed level {1}.", "500")]
    [InlineData("&key.UI_GENERAL_BUTTON_Ok", "OK", "7")]
    [InlineData("Level %s", "Level %s", "7")]
    public void APlayerReadsTheTextOfAKeyWithItsValues(string? key, string shown, params string[] values)
    {
        var texts = LocaleConfigManager.Instance;
        texts.InitLocaleConfig();
        // Five characters are cut after "&key" is recognised, whatever the fifth is, so "&keyUI_"
        // loses its U and "&key" alone becomes empty. An unknown key shows itself. With too few
        // values the placeholders stay, and values too many are ignored.
        Assert.Equal(shown, values.Length == 0 ? texts.GetLocalizedString(key) : texts.GetLocalizedStringWithFormats(key!, values));
        Assert.Empty(game.Game.Host.Errors);
    }

    [Theory]
    [InlineData(null, "Your coins have doubled")]
    [InlineData(Language.ZH, "金币已翻倍")]
    [InlineData(Language.TR, "Your coins have doubled")]
    public void OlderTextsComeInTheLanguageThatThePlayerHasChosen(Language? chosen, string shown)
    {
        var cache = MCacheInfoManager.Instance.cacheInfo;
        // Null keeps the language that the cache has already. Turkish gets the English text here.
        cache.Language = chosen ?? cache.Language;
        Assert.Equal(shown, LanguageManager.Instance.GetText(10004, cache.Language));
    }

    /// <summary>Other languages need about a third more room. Texts shrink a little or wrap, but none leaves its place.</summary>
    [Fact]
    public void EveryWindowHasRoomForLongerTexts()
    {
        var texts = LocaleConfigManager.Instance;
        texts.InitLocaleConfig();
        // Repeats the first third of each text, rounded up: seven letters get (7 + 2) / 3 = 3 more
        // after a space. An empty text takes (0 + 2) / 3 = 0, so the range stays within it.
        texts.Rewrite(static text => $"{text} {text[..((text.Length + 2) / 3)]}");
        var question = new CommonPanelData
        {
            title = "&key.UI_NO_INTERNET_Title",
            message = "&key.UI_FACEBOOK_Disconnect_Msg",
            okBtnName = "&key.UI_NETWORK_Button_Retry",
            cancelBtnName = "&key.UI_FACEBOOK_Disconnect_Button_Yes",
        };
        var tooLong = new List<string>();
        foreach (var name in Enum.GetValues<PopName>())
        {
            if (ResourcesManager.Instance.TryLoad(typeof(Scenode), $"{Windows}PopupTip/{name}") is not Scenode template)
            {
                continue;
            }

            // Without a controller class the bare template is put under the root; otherwise the
            // popup is opened, so that its controller can fill in its texts too.
            var window = ComponentTypes.Known.TryFind(name + "Controller") == null ? template.Instantiate(UiRoot.Instance.mRoot) : Open(name, question);
            TextLocaleHelper.SetTextLocale(window);
            game.Game.Frame();
            // Labels that are hidden don't count. The misfits are collected with their paths, so
            // that one run names them all.
            tooLong.AddRange(window.GetAll<Label>(withInactive: false).Where(static label => !Fits(label)).Select(label => $"{label.Node.Path}: {label.Text}"));
            // Gone at once, before the next name opens its window.
            window.DestroyNow();
        }

        Assert.Empty(tooLong);
    }

    /// <summary>The note under a test ad names its network, and some have long names.</summary>
    [Fact]
    public void ATestAdHasRoomForItsNote()
    {
        LocaleConfigManager.Instance.InitLocaleConfig();
        // The long name is taken as the network's name, and must appear in the note in full and
        // still fit.
        TestAdNetwork.Instance.Show(AD_Type.Interstitial, Constants.Audience, new TestAdSteps());
        game.Game.Run(.1);
        var note = SceneLoader.FindAll<TestAdScreen>().Single().Node.Get<Label>("Notice");
        Assert.Contains(Constants.Audience, note.Text);
        Assert.True(Fits(note));
    }

    private static Scenode Open(PopName name, CommonPanelData question)
    {
        // These three are given the question as their data; the rest open without any.
        // CommonDialogPanel would not open without it.
        if (name is PopName.CommonDialogPanel or PopName.GameLoadRetryPanel or PopName.GameUpgradePanel)
        {
            PopWindowBuilder.Pop(name, question);
        }
        else
        {
            PopWindowBuilder.SelectPopWindow(name);
        }

        return UIManager.Instance.GetUIWindow<UIWindow>($"{name}")!.Node;
    }

    private static bool Fits(Label label)
    {
        var layout = label.Layout;
        // The first line takes its full size and each further one the size times the line
        // distance: three lines of 40 at 1.2 make 40 * (1 + 2 * 1.2) = 136. One unit of excess is
        // let pass in both directions.
        float height = layout.Size * (1 + (layout.Lines.Length - 1) * label.LineDistance);
        return layout.Width <= label.Rect.Width + 1 && height <= label.Rect.Height + 1;
    }
}
