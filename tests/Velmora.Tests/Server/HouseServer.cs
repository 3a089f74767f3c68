using System.Globalization;
using System.Net;
using System.Text;
using Google.Protobuf;
using Microsoft.Data.Sqlite;
using Ostrel.Windowless;
using Velmora.ClientCore.Account;
using Velmora.Protocol;
using Velmora.Server;
using Velmora.Server.InGame;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Server;

/// <summary>
/// The server that the game brings along, for as many games as come one after the other on one computer. The line to it can be cut, and single calls can
/// get other answers than its own. It is disposed of before the game, whose data folder holds its database: Windows deletes no file that is open.
/// </summary>
internal sealed class HouseServer : DelegatingHandler
{
    private static readonly byte[] Key = Encoding.UTF8.GetBytes(DevelopmentSecret.Value);

    private readonly Dictionary<string, Func<IMessage, (ErrorCode Code, IMessage Reply)>> answers = [];
    private readonly string folder;
    private string token = "";

    /// <param name="host">The computer on which the game runs.</param>
    /// <param name="other">The line of another computer to the same server; null for a server of its own.</param>
    public HouseServer(WindowlessHost host, HouseServer? other = null)
        : base(other?.InnerHandler ?? new ServerInGame(
            Path.Combine(host.DataFolder, "Server"), DevelopmentSecret.Value, () => host.Clock.UtcNow, host.Lines.Add)) =>
        folder = other?.folder ?? Path.Combine(host.DataFolder, "Server");

    /// <summary>Whether requests arrive.</summary>
    public bool HasNetwork { get; set; } = true;

    /// <summary>Whether no request is ever answered.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Whether requests arrive but their answers get lost.</summary>
    public bool LosesReplies { get; set; }

    /// <summary>Makes one call in five go wrong.</summary>
    public Random? Trouble { get; set; }

    /// <summary>How long answers take.</summary>
    public SlowLine Delay { get; } = new();

    /// <summary>Hears the name of each request when it arrives, and again when it has been answered.</summary>
    public Action<string, bool>? Watch { get; set; }

    /// <summary>What has arrived.</summary>
    public List<IMessage> Requests { get; } = [];

    /// <summary>Gives the running game its server; to be called before its services start.</summary>
    public void Connect() => SdkContext.Current.OwnServer = this;

    /// <summary>Gives a call another answer than the server's; null gives it the server's again.</summary>
    public void Answer<TRequest, TReply>(Func<TRequest, (ErrorCode Code, TReply Reply)>? answer)
        where TRequest : IMessage
        where TReply : IMessage
    {
        answers.Remove(typeof(TRequest).Name);
        if (answer != null)
        {
            answers.Add(typeof(TRequest).Name, request => answer((TRequest)request));
        }
    }

    /// <summary>Asks the server as the player does who was heard last, but from elsewhere.</summary>
    public (ErrorCode Code, TReply Reply) Call<TReply>(IMessage request)
        where TReply : IMessage<TReply>, new()
    {
        using var invoker = new HttpMessageInvoker(InnerHandler!, disposeHandler: false);
        using var message = new HttpRequestMessage(HttpMethod.Post, "http://server.inside/api/" + request.Descriptor.Name[1..]);
        message.Headers.Add(ApiHeaders.Token, token);
        message.Content = new ByteArrayContent(RC4.Encrypt(Key, request.ToByteArray()));
        using var response = invoker.SendAsync(message, CancellationToken.None).Result;
        var reply = new TReply();
        reply.MergeFrom(RC4.Decrypt(Key, response.Content.ReadAsByteArrayAsync().Result));
        return ((ErrorCode)int.Parse(response.Headers.GetValues(ApiHeaders.ErrorNumber).First(), CultureInfo.InvariantCulture), reply);
    }

    /// <summary>What whoever runs the server can read about a player.</summary>
    public IEnumerable<string> ReadReports(long player)
    {
        using var reader = new GameServer(folder, DevelopmentSecret.Value, static () => DateTime.UnixEpoch, static _ => { });
        return reader.Reports.Read().Where(line => line.Player == player).Select(static line => line.Text);
    }

    /// <summary>Leaves it as a damaged database does: it knows nobody, or only that somebody has logged in.</summary>
    public void Forget(bool onlyLogins = false)
    {
        using var database = new SqliteConnection($"Data Source={Path.Combine(folder, "server.db")};Pooling=False");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = "DELETE FROM sessions" + (onlyLogins ? "" : "; DELETE FROM players; DELETE FROM profiles");
        command.ExecuteNonQuery();
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (!HasNetwork)
        {
            throw new HttpRequestException("The line is cut.");
        }

        if (IsSilent)
        {
            await Task.Delay(Timeout.Infinite, cancellationToken).ConfigureAwait(false);
        }

        token = request.Headers.TryGetValues(ApiHeaders.Token, out var tokens) ? tokens.First() : token;
        string name = "C" + request.RequestUri!.Segments[^1];
        byte[] body = RC4.Decrypt(Key, await request.Content!.ReadAsByteArrayAsync(cancellationToken).ConfigureAwait(false));
        var message = MessageTypes.TryGetParser("VornixSDK.Network.API.Protocol." + name)!.ParseFrom(body);
        lock (Requests)
        {
            Requests.Add(message);
        }

        Watch?.Invoke(name, false);
        var response = answers.TryGetValue(name, out var answer) ? Write(answer(message)) : await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
        Watch?.Invoke(name, true);
        await Delay.Carry().ConfigureAwait(false);
        return LosesReplies ? throw new HttpRequestException("The answer is lost.") : await Spoil(response).ConfigureAwait(false);
    }

    private async Task<HttpResponseMessage> Spoil(HttpResponseMessage response)
    {
        if (Trouble == null || Trouble.Next(5) > 0)
        {
            return response;
        }

        byte[] body = await response.Content.ReadAsByteArrayAsync().ConfigureAwait(false);
        switch (Trouble.Next(5))
        {
            case 0:
                throw new HttpRequestException("The line breaks.");
            case 1:
                throw new TaskCanceledException("It takes too long.");
            case 2:
                return new HttpResponseMessage(HttpStatusCode.BadGateway);
            case 3:
                response.Headers.Remove(ApiHeaders.ErrorNumber);
                return response;
            default:
                Trouble.NextBytes(body);
                response.Content = new ByteArrayContent([.. body, 7]);
                return response;
        }
    }

    private static HttpResponseMessage Write((ErrorCode Code, IMessage Reply) answer)
    {
        var response = new HttpResponseMessage(HttpStatusCode.OK) { Content = new ByteArrayContent(RC4.Encrypt(Key, answer.Reply.ToByteArray())) };
        response.Headers.Add(ApiHeaders.ErrorNumber, ((int)answer.Code).ToString(CultureInfo.InvariantCulture));
        response.Headers.Add(ApiHeaders.ErrorText, answer.Code.ToString());
        return response;
    }
}
