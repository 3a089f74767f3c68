using System.Text.Json;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Timing;

namespace Velmora.Social.SavedGames;

/// <summary>What tells one saved game of a player from another.</summary>
/// <param name="PlayedAt">When the player last did something in it, UTC.</param>
/// <param name="Chapters">How many chapters are finished.</param>
internal sealed record GameSummary(DateTime PlayedAt, int Cash, int Coins, int Level, int Chapters)
{
    /// <summary>Reads them out of the text of a saved game without touching the player's own; null when it is none.</summary>
    public static GameSummary? TryRead(string json)
    {
        var common = new StorageCommon();
        var wallet = new StorageTessalyCommonProtect();
        var oldWallet = new StorageTessalyCommon();
        try
        {
            using var game = JsonDocument.Parse(json);
            SavedText.Read(json, [common, wallet, oldWallet]);

            // Older versions of the game only knew when it was saved.
            var playedAt = UnixTime.FromMilliseconds(common.PlayedAt > 0 ? common.PlayedAt : common.UpdatedAt);

            // Older versions of the game kept the counters elsewhere.
            var summary = game.RootElement.TryGetProperty(nameof(StorageTessalyCommonProtect), out _)
                ? new GameSummary(playedAt, wallet.Cash, wallet.Coin, wallet.Level, wallet.MaxChapter)
                : new GameSummary(playedAt, oldWallet.Cash, oldWallet.Coin, oldWallet.Level, oldWallet.MaxChapter);

            // Until the first level is won none is noted.
            return summary with { Level = Math.Max(summary.Level, 1) };
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
