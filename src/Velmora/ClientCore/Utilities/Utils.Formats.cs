using System.Collections.Specialized;
using System.Globalization;
using System.Text.RegularExpressions;
using Velmora.Protocol;

namespace Velmora.ClientCore.Utilities;

/// <content>Texts; numbers and money follow the player's culture.</content>
public static partial class Utils
{
    public static string FormatNumber(long number) => number.ToString("N0", CultureInfo.CurrentCulture);

    public static string FormatNumber(float number) => number.ToString("N0", CultureInfo.CurrentCulture);

    public static string FormatMoney(float amount) => amount.ToString("C2", CultureInfo.CurrentCulture);

    /// <summary>"1.5K" or "3.0M".</summary>
    public static string FormatSize(float bytes) => bytes switch
    {
        <= 0 => "0K",
        < 102.4f => "0.1K",
        < 1024 * 1024 => string.Create(CultureInfo.CurrentCulture, $"{bytes / 1024:F1}K"),
        _ => string.Create(CultureInfo.CurrentCulture, $"{bytes / 1024 / 1024:F1}M"),
    };

    /// <summary>The text without control characters and without characters outside the basic plane, such as emoji.</summary>
    public static string Validate(string text) => RemoveEmoji(text, @"\p{C}");

    public static string RemoveEmoji(string text, string pattern) => Regex.Replace(text, pattern, "");

    public static string GetLevelDisplay(int levelId) => (levelId % 100).ToString(CultureInfo.InvariantCulture);

    public static string PlayerIdToString(ulong playerId) => PlayerNumber.Write(playerId);

    public static ulong StringToPlayerId(string text) =>
        PlayerNumber.TryRead(text, out ulong player) ? player : throw new FormatException($"'{text}' is no player's number.");

    /// <summary>What follows the question mark of an address, in its order. Nothing is decoded; a key that comes twice has both values, joined by a comma.</summary>
    public static NameValueCollection ParseQueryString(string query)
    {
        var pairs = new NameValueCollection(StringComparer.Ordinal);
        foreach (string piece in query[(query.IndexOf('?') + 1)..].Split('&'))
        {
            string[] parts = piece.Split('=');
            pairs.Add(parts[0], parts.Length == 2 ? parts[1] : "");
        }

        return pairs;
    }
}
