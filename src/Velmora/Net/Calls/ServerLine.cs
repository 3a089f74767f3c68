/*
 * Sends one enciphered request at a time over HTTP POST and turns whatever happens into a
 * LineAnswer, so that callers look at a code instead of catching network errors. Exchange and
 * Probe hand their work to the host and return a task for the inner result; the private methods do
 * the sending. Both share one lazily made client and set their own time limits. Probe asks only
 * whether anything answers, while Exchange also wants a readable error number and body.
 */
using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using Google.Protobuf;
using Ostrel.Hosting;
using Velmora.Protocol;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Net.Calls;

/// <summary>Carries bytes to the server and back. All of that happens off the game's thread, so it goes on while the player is away.</summary>
internal sealed class ServerLine(ServerPlace place) : IDisposable
{
    /// <summary>
    /// Limits the making of a connection, and also a probe as a whole.
    /// </summary>
    private static readonly TimeSpan ConnectPatience = TimeSpan.FromSeconds(5);

    /// <summary>Made by the first call, since that takes longer than a frame.</summary>
    private readonly Lazy<HttpClient> client = new(() => new HttpClient(
        place.Own ?? new SocketsHttpHandler { ConnectTimeout = ConnectPatience, UseCookies = false }, disposeHandler: place.Own == null)
    {
        // Each call brings its own limit in a cancellation source, as routes differ in their
        // patience; a limit here would cut the longer ones short.
        Timeout = Timeout.InfiniteTimeSpan,
    });

    public Task<LineAnswer<TReply>> Exchange<TReply>(Route route, byte[] request, string token)
        where TReply : class, IMessage<TReply>, new() =>
        RunningGame.Current.Host.Work(() => ExchangeAside<TReply>(route, request, token)).Unwrap();

    /// <summary>Whether the server is there, whatever it says.</summary>
    public Task<bool> Probe() => RunningGame.Current.Host.Work(ProbeAside).Unwrap();

    public void Dispose()
    {
        // Asking for Value here would make a client only to throw it away.
        if (client.IsValueCreated)
        {
            client.Value.Dispose();
        }
    }

    private async Task<LineAnswer<TReply>> ExchangeAside<TReply>(Route route, byte[] request, string token)
        where TReply : class, IMessage<TReply>, new()
    {
        using var message = new HttpRequestMessage(HttpMethod.Post, place.Host + route.Path);
        message.Headers.Add(ApiHeaders.Type, "protobuf");
        message.Headers.Add(ApiHeaders.Method, route.Method);
        message.Headers.Add(ApiHeaders.Version, "2");
        if (token.Length > 0)
        {
            message.Headers.Add(ApiHeaders.Token, token);
        }

        message.Content = new ByteArrayContent(RC4.Encrypt(place.Key, request));
        message.Content.Headers.ContentType = new MediaTypeHeaderValue(ApiHeaders.ContentType);
        using var patience = new CancellationTokenSource(route.Patience);
        try
        {
            using var response = await client.Value.SendAsync(message, patience.Token).ConfigureAwait(false);
            // NotModified is no success code, but goes on to the headers and body like one. Others
            // end here, such as 503 with the text "503".
            if (!response.IsSuccessStatusCode && response.StatusCode != HttpStatusCode.NotModified)
            {
                return Fail(((int)response.StatusCode).ToString(CultureInfo.InvariantCulture));
            }

            // A missing header reads as "" and fails to parse, so a web page that answers with 200
            // is told from the game server. A leading sign is allowed, so negative numbers pass.
            if (!int.TryParse(Get(response, ApiHeaders.ErrorNumber), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number))
            {
                return Fail("That is no game server.");
            }

            byte[] body = await response.Content.ReadAsByteArrayAsync(patience.Token).ConfigureAwait(false);
            var reply = new TReply();
            // The body is read whatever the number says, so an answer with an error code carries a
            // reply too.
            reply.MergeFrom(RC4.Decrypt(place.Key, body));
            return new LineAnswer<TReply>((ErrorCode)number, Get(response, ApiHeaders.ErrorText), reply);
        }
        catch (InvalidProtocolBufferException)
        {
            return Fail("The answer is damaged.");
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException or ObjectDisposedException)
        {
            // Nothing usable came in time: no connection, a cut one, the end of the patience, or a
            // client disposed during the call. Only this failure clears IsThere.
            return Fail("Unknown Error") with { IsThere = false };
        }

        static LineAnswer<TReply> Fail(string text) => new(ErrorCode.HttpError, text);

        static string Get(HttpResponseMessage response, string header) => response.Headers.TryGetValues(header, out var values) ? values.First() : "";
    }

    private async Task<bool> ProbeAside()
    {
        using var patience = new CancellationTokenSource(ConnectPatience);
        try
        {
            // The status isn't looked at, so even a 404 proves that the server is there. The
            // headers suffice; no body is waited for.
            using var response = await client.Value.GetAsync(new Uri(place.Host), HttpCompletionOption.ResponseHeadersRead, patience.Token).ConfigureAwait(false);
            return true;
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException or ObjectDisposedException)
        {
            return false;
        }
    }
}
