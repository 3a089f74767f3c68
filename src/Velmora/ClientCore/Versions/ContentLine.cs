using Ostrel.Hosting;

namespace Velmora.ClientCore.Versions;

/// <summary>The way to the content server. All of it happens off the game's thread.</summary>
public static class ContentLine
{
    private const int LongestText = 16 << 20;

    /// <summary>Made when a server is first asked, since that takes longer than a frame. It never gives up by itself: whoever asks says how long he waits.</summary>
    public static HttpClient Client { get; } = new(new SocketsHttpHandler { ConnectTimeout = TimeSpan.FromSeconds(5), UseCookies = false })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LongestText,
    };

    public static Task<ContentText> ReadText(string address, TimeSpan patience) => RunningGame.Current.Host.Work(() => ReadAside(address, patience)).Unwrap();

    private static async Task<ContentText> ReadAside(string address, TimeSpan patience)
    {
        using var end = new CancellationTokenSource(patience);
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, address);
            request.Headers.CacheControl = new() { NoCache = true };
            using var answer = await Client.SendAsync(request, end.Token).ConfigureAwait(false);
            return answer.IsSuccessStatusCode
                ? new ContentText(await answer.Content.ReadAsStringAsync(end.Token).ConfigureAwait(false), "")
                : new ContentText(null, $"{(int)answer.StatusCode}");
        }
        catch (HttpRequestException error) when (error.HttpRequestError is HttpRequestError.ConnectionError or HttpRequestError.NameResolutionError)
        {
            return new ContentText(null, error.Message, IsThere: false);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException or InvalidOperationException or UriFormatException)
        {
            return new ContentText(null, error.Message);
        }
    }
}
