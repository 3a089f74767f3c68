using Velmora.AppShell.Texts;

namespace Velmora.Tests.AppShell;

public sealed class TextTests : IDisposable
{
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
        Assert.Equal(shown, values.Length == 0 ? texts.GetLocalizedString(key) : texts.GetLocalizedStringWithFormats(key!, values));
        Assert.Empty(game.Game.Host.Errors);
    }
}
