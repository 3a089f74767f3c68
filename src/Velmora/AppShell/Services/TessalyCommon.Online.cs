using System.Text.Json;
using Ostrel.Hosting;
using Velmora.AppShell.Leaving;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Settings;
using VornixSDK.Network.API.Protocol;

namespace Velmora.AppShell.Services;

/// <content>What the game's server and the store know.</content>
public sealed partial class TessalyCommon
{
    /// <summary>The slash belongs to the names.</summary>
    private static readonly string[] AdSettings = ["ad/interstitial", "ad/reward_video", "ad/global", "ad/globalinterstitial"];

    /// <summary>Brings the ads the settings that hold on the server now; what it doesn't send stays as it was.</summary>
    /// <param name="callback">Called once, whether they came or not.</param>
    public void UpdateAdConfigs(Action? callback) => SdkContext.Current.Server.Send<SGetConfig>(
        new CGetConfig(),
        reply =>
        {
            TakeAdSettings(reply.Config?.Json ?? "");
            callback?.Invoke();
        },
        (code, message, _) =>
        {
            Log.Warning($"CGetConfig Error {code}  {message}");
            callback?.Invoke();
        });

    /// <summary>What a package of the shop costs in the player's currency; empty until the store has said so.</summary>
    public string GetLocalePriceStringByID(int id)
    {
        if (TableManager.Instance.GetTableByID<TableShop>(id) is { product_id.Length: > 0 } row)
        {
            return SdkContext.Current.StorePrice(row.product_id);
        }

        Log.Error("Get Locale Price By ID Error, ID is:" + id);
        return "";
    }

    public void OpenAppStore() => WebPage.Open(CommunityPages.Instance.Store);

    private void TakeAdSettings(string json)
    {
        try
        {
            using var document = JsonDocument.Parse(json);
            foreach (string name in AdSettings)
            {
                if (document.RootElement.TryGetProperty(name, out var setting))
                {
                    m_Ads.UpdateConfig(name, setting.ValueKind == JsonValueKind.String ? setting.GetString()! : setting.GetRawText());
                }
            }
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            Log.Error($"The server's settings for ads can't be read: {error.Message}");
        }
    }
}
