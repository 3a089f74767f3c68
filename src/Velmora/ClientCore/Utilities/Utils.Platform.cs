namespace Velmora.ClientCore.Utilities;

/// <content>What comes from outside the game.</content>
public static partial class Utils
{
    /// <summary>Asks for the advertising identifier. Desktops have none, and so each answer is that it has failed.</summary>
    /// <param name="callback">Gets the identifier, whether there is one, and why not.</param>
    public static void GetADIDByPlatformAsync(Action<string, bool, string> callback) => callback("", false, "A desktop has no advertising identifier.");

    /// <summary>The text behind an address, which may be that of a file. The game stands still until it is there.</summary>
    /// <exception cref="HttpRequestException">The server doesn't give it.</exception>
    public static string WWWLoadText(string fileName)
    {
        var address = new Uri(fileName);
        if (address.IsFile)
        {
            return File.ReadAllText(address.LocalPath);
        }

        using var client = new HttpClient();
        using var question = new HttpRequestMessage(HttpMethod.Get, address);
        using var answer = client.Send(question);
        answer.EnsureSuccessStatusCode();
        using var text = new StreamReader(answer.Content.ReadAsStream());
        return text.ReadToEnd();
    }
}
