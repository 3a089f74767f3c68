using System.Globalization;

namespace Velmora.Protocol;

/// <summary>A player's number as he reads it in the settings and tells it to the support.</summary>
public static class PlayerNumber
{
    /// <summary>Makes what players see differ from the server's own numbers.</summary>
    private const ulong Offset = 0x6B2F45;

    public static string Write(ulong player) => unchecked(player + Offset).ToString("x", CultureInfo.InvariantCulture);

    public static bool TryRead(string text, out ulong player)
    {
        bool isNumber = ulong.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out player);
        player = isNumber ? unchecked(player - Offset) : 0;
        return isNumber;
    }
}
