using System.Text;
using Google.Protobuf;
using Velmora.Protocol;
using Velmora.Server.Calls;
using Velmora.Server.Storage;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server;

/// <summary>Answers the game's calls, however they reach it. Any thread may ask.</summary>
public sealed class GameServer : IDisposable
{
    private const string DataFile = "server.db";

    private readonly Database database;
    private readonly CallTable calls;
    private readonly byte[] key;
    private readonly Action<string> log;

    /// <param name="folder">Holds the database, and the files that whoever runs the server has changed.</param>
    /// <param name="secret">Shared with the game.</param>
    /// <param name="clock">Gives the time of the world (UTC).</param>
    /// <param name="log">Takes what goes wrong here.</param>
    /// <param name="isAlone">Whether it may put a damaged database aside; not beside another that works with it.</param>
    public GameServer(string folder, string secret, Func<DateTime> clock, Action<string> log, bool isAlone = true)
    {
        this.log = log;
        key = Encoding.UTF8.GetBytes(secret);
        database = new Database(Path.Combine(folder, DataFile), mayReplace: isAlone, log);
        var context = new ServerContext(database, new DataFiles(folder, log), secret, clock);
        var sessions = new Sessions(context);
        calls = new CallTable(sessions);
        Support = new SupportDesk(context);
        Reports = new ReportShelf(context);
        new AccountCalls(context, sessions).AddTo(calls);
        new ProfileCalls(context).AddTo(calls);
        new PaymentCalls(context).AddTo(calls);
        new MailCalls(context).AddTo(calls);
        new ActivityCalls(context).AddTo(calls);
        new SupportCalls(context, Support).AddTo(calls);
        new OtherCalls(context).AddTo(calls);
    }

    /// <summary>For whoever answers the players.</summary>
    public SupportDesk Support { get; }

    /// <summary>For whoever wants to know how players get on.</summary>
    public ReportShelf Reports { get; }

    /// <summary>Whether a server has worked with a folder.</summary>
    public static bool HasData(string folder) => System.IO.File.Exists(Path.Combine(folder, DataFile));

    /// <summary>The answer to a call; null when there is no such call.</summary>
    /// <param name="call">Named like its messages, without the C or S.</param>
    /// <param name="token">The caller's, or an empty text.</param>
    /// <param name="body">The enciphered request.</param>
    public Answer? TryAnswer(string call, string token, byte[] body)
    {
        if (calls.TryFind(call) is not { } answer)
        {
            return null;
        }

        try
        {
            byte[] request = RC4.Decrypt(key, body);
            return Answer(ErrorCode.Success, "", database.InTurn(() => answer(token, request)));
        }
        catch (Refusal refusal)
        {
            return Answer(refusal.Code, refusal.Message, refusal.Reply);
        }
        catch (InvalidProtocolBufferException)
        {
            return Answer(ErrorCode.ParameterError, "the request is damaged", null);
        }
        catch (Exception error)
        {
            // A full disk, a file that makes no sense: the next call may do better.
            log($"{call}: {error}");
            return Answer(ErrorCode.UnknownError, "the server has a fault", null);
        }
    }

    public void Dispose() => database.Dispose();

    private Answer Answer(ErrorCode code, string text, IMessage? reply) => new((int)code, text, RC4.Encrypt(key, reply?.ToByteArray() ?? []));
}
