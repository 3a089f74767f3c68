namespace Velmora.ClientCore.Utilities;

/// <content>What the platform tells.</content>
public static partial class Utils
{
    /// <summary>Asks for the advertising identifier. Desktops have none, and so each answer is that it has failed.</summary>
    /// <param name="callback">Gets the identifier, whether there is one, and why not.</param>
    public static void GetADIDByPlatformAsync(Action<string, bool, string> callback) => callback("", false, "A desktop has no advertising identifier.");
}
