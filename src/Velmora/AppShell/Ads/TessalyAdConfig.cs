/*
 * Holds the limits for pictures and videos. At the start each record comes from the text saved
 * under its key, else from its table row, else it is all zeros. Later texts pass through the same
 * reader, and one that can be read replaces the record and is saved for the next start.
 */
using System.Text.Json;
using Ostrel.Hosting;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;

namespace Velmora.AppShell.Ads;

/// <summary>When ads may be shown: as the server said last, else as the tables say.</summary>
public sealed class TessalyAdConfig : Manager<TessalyAdConfig>
{
    public const string InterstitialKey = "ad/interstitial";
    public const string RewardKey = "ad/reward_video";

    private const int DefaultInterstitialKey = 1;
    private const int DefaultRewardKey = 1;

    /// <summary>
    /// Without this a missing number would silently become 0: {"CD":30} would give a daily limit of
    /// 0. With it the reader throws, and TryRead returns null.
    /// </summary>
    private static readonly JsonSerializerOptions Complete = new() { RespectRequiredConstructorParameters = true };

    public InterstitialAdConfig GetInterstitial { get; private set; } = null!;

    public RewardAdConfig GetReward { get; private set; } = null!;

    /// <summary>Takes new settings, and keeps them for later starts. Those that can't be read, or lack something, change nothing.</summary>
    public void UpdateInterstitialConfig(string newConfig)
    {
        if (TryRead<InterstitialAdConfig>(newConfig) is { } config)
        {
            GetInterstitial = config;
            // The text is saved as it came, so the next start reads it by the same rules.
            Utils.SaveToLocal(InterstitialKey, newConfig);
            Log.Info($"Pictures between screens: {config}");
        }
    }

    public void UpdateRewardConfig(string newConfig)
    {
        if (TryRead<RewardAdConfig>(newConfig) is { } config)
        {
            GetReward = config;
            Utils.SaveToLocal(RewardKey, newConfig);
            Log.Info($"Videos for lives: {config}");
        }
    }

    protected override void InitImmediately()
    {
        GetInterstitial = TryRead<InterstitialAdConfig>(Utils.ReadFromLocal(InterstitialKey, ""))
            ?? (TableManager.Instance.GetTableByID<TableInterstitial>(DefaultInterstitialKey) is { } pictures
                ? new InterstitialAdConfig(pictures.UnlockLevel, pictures.CD, pictures.BackgroundTimeLength, pictures.Max)
                : new InterstitialAdConfig(0, 0, 0, 0));
        // The arguments go by position and are all int, so a swapped pair would still compile.
        GetReward = TryRead<RewardAdConfig>(Utils.ReadFromLocal(RewardKey, ""))
            ?? (TableManager.Instance.GetTableByID<TableRewardVideo>(DefaultRewardKey) is { } videos
                ? new RewardAdConfig(videos.EnergyRecoverMaxEachDay, videos.showAdLessEenergy, videos.VedioRecoverEnergyCount)
                : new RewardAdConfig(0, 0, 0));
    }

    /// <summary>Null when the text isn't what it should be.</summary>
    internal static T? TryRead<T>(string json)
        where T : class
    {
        try
        {
            // Empty means nothing was saved, and gives null without an error in the log. The JSON
            // word null does the same.
            return json.Length == 0 ? null : JsonSerializer.Deserialize<T>(json, Complete);
        }
        catch (JsonException error)
        {
            Log.Error($"Settings for ads can't be read: {error.Message}");
            return null;
        }
    }
}
