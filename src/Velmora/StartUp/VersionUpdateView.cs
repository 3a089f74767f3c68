using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Settings;
using Velmora.Economy.Wallet;

namespace Velmora.StartUp;

/// <summary>Tells of a new version with texts of its own, so it needs neither tables nor a server. It goes with the node around it.</summary>
public sealed class VersionUpdateView : StageletBehaviour, IUiElement
{
    private string appUrl = "";
    private Action? Callback;

    public Button buttonUpdate { get; set; } = null!;

    public Button CloseButton { get; set; } = null!;

    public Label textTitle { get; set; } = null!;

    public Label textDes { get; set; } = null!;

    public Label textContinue { get; set; } = null!;

    /// <param name="url">Where the new version is; without it the one of the settings holds.</param>
    /// <param name="forceUpdate">Whether the player can't play on without it.</param>
    /// <param name="callback">Called when the player goes on.</param>
    public void SetData(string url, bool forceUpdate, Action? callback)
    {
        appUrl = url;
        Callback = callback;
        CloseButton.Node.SetActive(!forceUpdate);
        SetLanguage();
    }

    public void CloseTop()
    {
        Callback?.Invoke();
        Node.Parent!.Destroy();
    }

    protected override void OnCreate()
    {
        buttonUpdate.Clicked.Add(OnClickUpdate);
        CloseButton.Clicked.Add(CloseTop);
    }

    private static Language GetSystemLanguage() => RunningGame.Current.Host.Device.Language switch
    {
        { } name when name.StartsWith("Chinese", StringComparison.Ordinal) => Language.ZH,
        "Portuguese" => Language.PT,
        "Turkish" => Language.TR,
        _ => Language.EN,
    };

    private void OnClickUpdate() =>
        WebPage.Open(appUrl.Length > 0 ? appUrl : ConfigurationController.Instance.UPDATE_URL is { Length: > 0 } address ? address : CommunityPages.Instance.Store);

    private void SetLanguage()
    {
        var language = MCacheInfoManager.Instance.cacheInfo.Language;
        (textTitle.Text, textDes.Text, textContinue.Text) = (language == Language.NONE ? GetSystemLanguage() : language) switch
        {
            Language.ZH => ("新版本", "更新游戏玩新关卡!", "更新"),
            Language.EN => ("New Version", "Update your game to play new levels", "Update"),
            Language.PT => ("Novo conteúdo", "Atualize seu jogo para jogar novo conteúdo", "Atualizar"),
            Language.TR => ("Yeni içerik", "Yeni içerik için oyunu güncelleyin", "Güncelle"),
            _ => (textTitle.Text, textDes.Text, textContinue.Text),
        };
    }
}
