using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using Velmora.Protocol;

namespace Velmora.Server.InGame;

/// <summary>
/// The server as a part of the game: takes the place of the network below an <see cref="HttpClient"/> and gets the very same bytes. It opens its
/// database at the first call, on the thread of that call. While that fails, the game plays on without it.
/// </summary>
/// <param name="folder">Holds the database.</param>
/// <param name="secret">Shared with the game.</param>
/// <param name="clock">Gives the time of the world (UTC).</param>
/// <param name="log">Takes what goes wrong here.</param>
public sealed class ServerInGame(string folder, string secret, Func<DateTime> clock, Action<string> log) : HttpMessageHandler
{
    /// <summary>A virus scanner or a backup program may hold the database for a while. To try may take long itself, so not every call does.</summary>
    private static readonly TimeSpan PauseAfterFailure = TimeSpan.FromSeconds(20);

    private readonly Lock opening = new();
    private GameServer? server;
    private DateTime? failedAt;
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
            return server ??= Open();
        }
    }

    private GameServer Open()
    {
        // The player may have set his clock back.
        if (failedAt is { } last && (clock() - last).Duration() < PauseAfterFailure)
        {
            throw new HttpRequestException("The server could not be opened.");
        }

        try
        {
            return new GameServer(folder, secret, clock, log);
        }
        catch (Exception error)
        {
            if (failedAt == null)
            {
                log($"The game plays without its server until that can be opened: {error}");
            }

            failedAt = clock();
            throw new HttpRequestException("The server can't be opened.", error);
        }
    }
}
