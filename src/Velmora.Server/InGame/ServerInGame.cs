using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using Velmora.Protocol;

namespace Velmora.Server.InGame;

/// <summary>
/// The server as a part of the game: takes the place of the network below an <see cref="HttpClient"/> and gets the very same bytes. It opens its
/// database at the first call, on the thread of that call.
/// </summary>
public sealed class ServerInGame(Func<GameServer> open) : HttpMessageHandler
{
    private readonly Lock opening = new();
    private GameServer? server;
    private bool hasFailed;
    private bool isOver;

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        byte[] body = request.Content == null ? [] : await request.Content.ReadAsByteArrayAsync(cancellationToken).ConfigureAwait(false);
        string token = request.Headers.TryGetValues(ApiHeaders.Token, out var tokens) ? tokens.First() : "";
        if (GetServer().TryAnswer(request.RequestUri!.Segments[^1], token, body) is not { } answer)
        {
            return new HttpResponseMessage(HttpStatusCode.NotFound) { RequestMessage = request };
        }

        var response = new HttpResponseMessage { RequestMessage = request, Content = new ByteArrayContent(answer.Body) };
        response.Content.Headers.ContentType = new MediaTypeHeaderValue(ApiHeaders.ContentType);
        response.Headers.Add(ApiHeaders.ErrorNumber, answer.ErrorNumber.ToString(CultureInfo.InvariantCulture));
        response.Headers.Add(ApiHeaders.ErrorText, answer.ErrorText);
        return response;
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        lock (opening)
        {
            isOver = true;
            server?.Dispose();
        }
    }

    private GameServer GetServer()
    {
        lock (opening)
        {
            ObjectDisposedException.ThrowIf(isOver, this);
            if (server == null)
            {
                // Where it can't write, it couldn't the next time either: one error tells so, and the game plays on without it.
                if (hasFailed)
                {
                    throw new HttpRequestException("The server could not be opened.");
                }

                hasFailed = true;
                server = open();
            }

            return server;
        }
    }
}
