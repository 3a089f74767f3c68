using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Ostrel.Hosting;
using Velmora.ClientCore.Plugins;

namespace Velmora.Spare;

/// <summary>The texts that native services and the game exchange. A message has parts, and a record is a list of texts.</summary>
public static class Util
{
    private const char kStructDelimiter = '\u0001';
    private const char kOstrelSendMessageDelimiter = '\u0002';

    public static string[] DecodeOstrelMessage(string? msg) => string.IsNullOrEmpty(msg) ? [] : msg.Split(kOstrelSendMessageDelimiter);

    public static string[] DecodeStructString(string? str) => string.IsNullOrEmpty(str) ? [] : str.Split(kStructDelimiter);

    public static string EncodeStructString(string[]? str) => string.Join(kStructDelimiter, str ?? []);

    /// <summary>Takes as much as there is: id, name, token, address, status, and permissions between commas. Null when there is nothing.</summary>
    public static UserInfo? DecodeUserInfo(string[]? str, int startIndex)
    {
        if (str is not { Length: > 0 })
        {
            return null;
        }

        return new UserInfo
        {
            userId = Read(0),
            userName = Read(1),
            userToken = Read(2),
            email = Read(3),
            status = Read(4) is { Length: > 0 } status ? int.Parse(status, CultureInfo.InvariantCulture) : 0,
            userPermissions = [.. Read(5).Split(',', StringSplitOptions.RemoveEmptyEntries).Select(ReadPermission).OfType<int>()],
        };

        string Read(int index) => str.ElementAtOrDefault(startIndex + index) ?? "";
    }

    /// <summary>A whole number between two bounds, whichever is the smaller; what lies between two numbers becomes the larger one.</summary>
    public static int Float01MapToInteger(float value01, int a_include, int b_include)
    {
        int low = Math.Min(a_include, b_include), high = Math.Max(a_include, b_include);
        return Math.Min(low + (int)MathF.Ceiling((high - low) * value01), high);
    }

    /// <summary>For old phones, whose notices can't show them.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? RemoveEmojiFromString(string? text) => text == null ? null : string.Concat(text.Where(static sign => !char.IsSurrogate(sign)));

    private static int? ReadPermission(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int permission))
        {
            return permission;
        }

        Log.Error($"UserInfo.Create ----> {text} is not a valid permission number");
        return null;
    }
}
