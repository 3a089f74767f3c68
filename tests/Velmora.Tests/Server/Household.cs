/*
 * Runs a GameServer over a temporary folder and speaks RC4-encrypted protobuf with it. LogIn and
 * LogInByFacebook hand out Visitors, which bring their token along when they ask. The server reads
 * Time through a function, so a test that sets it moves the clock of a server already open.
 */
using System.Text;
using Google.Protobuf;
using Velmora.Protocol;
using Velmora.Server;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Server;

/// <summary>A server alone, with a clock that is moved by hand, and the players who ask it.</summary>
internal sealed class Household : IDisposable
{
    private const string Secret = "sesame";

    public Household() => Open();

    public string Folder { get; } = Directory.CreateTempSubdirectory("velmora-").FullName;

    public DateTime Time { get; set; } = new(2026, 5, 4, 9, 0, 0, DateTimeKind.Utc);

    /// <summary>What the server has complained about.</summary>
    public List<string> Log { get; } = [];

    public GameServer Server { get; private set; } = null!;

    public void Restart(Action? meanwhile = null)
    {
        // The action runs between the two servers, so it can change files in Folder while neither
        // is open. The new server starts from what the folder then holds.
        Server.Dispose();
        meanwhile?.Invoke();
        Open();
    }

    /// <summary>Sends bytes as they are; null when there is no such call.</summary>
    public Answer? Ask(string call, byte[] body, string token = "") => Server.TryAnswer(call, token, RC4.Encrypt(Encoding.UTF8.GetBytes(Secret), body));

    public (ErrorCode Code, TReply Reply) Ask<TReply>(IMessage request, string token = "")
        where TReply : IMessage<TReply>, new()
    {
        // The call's name is the message's without its first letter: CLogin asks for Login. An
        // unknown call gives null, which fails where the body is read.
        var answer = Ask(request.Descriptor.Name[1..], request.ToByteArray(), token)!;
        var reply = new TReply();
        reply.MergeFrom(RC4.Decrypt(Encoding.UTF8.GetBytes(Secret), answer.Body));
        return ((ErrorCode)answer.ErrorNumber, reply);
    }

    public Visitor LogIn(string device) => new(this, new CLogin { DeviceId = device, Checksum = LoginChecksum.Of(device, Secret) });

    public Visitor LogInByFacebook(string name) => new(this, new CLogin { FacebookToken = CreateFacebookToken(name) });

    public static string CreateFacebookToken(string name) => StandInFacebook.CreateToken(name, Secret);

    public void Dispose()
    {
        Server.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    private void Open() => Server = new GameServer(Folder, Secret, () => Time, Log.Add);
}
