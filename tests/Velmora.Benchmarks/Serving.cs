/*
 * Measures the server twice, each time in its own subfolder of one temporary folder. TimeCall puts
 * it inside a windowless game and times the upload of a filled saved game, answer included.
 * CountCalls puts it behind a web door on this machine, where 50 players send encrypted requests
 * over HTTP and a shared counter adds up the replies. In both cases the server gets Fail for its
 * lines, so a line sent there becomes an exception instead of passing unseen.
 */
using System.Diagnostics;
using System.Text;
using Google.Protobuf;
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Net.Account;
using Velmora.Protocol;
using Velmora.Server;
using Velmora.Server.Alone;
using Velmora.Server.InGame;
using Velmora.StartUp;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Benchmarks;

/// <summary>What a call costs inside the game, from the request to the answer, and how many calls the server bears when it stands alone.</summary>
public sealed class Serving : Benchmark
{
    private const int Players = 50;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        string folder = Directory.CreateTempSubdirectory("velmora-").FullName;
        // The figures are made while the caller enumerates, so the folder has to last until the
        // enumeration ends or is given up; only then does the finally block run.
        try
        {
            yield return new Figure("server.call-ms", TimeCall(Path.Combine(folder, "in"), isQuick ? 300 : 3000), "ms");
            // This iterator is not asynchronous and cannot await, so Result holds the thread until
            // the last player has finished.
            yield return new Figure("server.calls-per-second", CountCalls(Path.Combine(folder, "alone"), TimeSpan.FromSeconds(isQuick ? 3 : 15)).Result, "calls/s");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static GameServer Open(string folder) =>
        new(folder, DevelopmentSecret.Value, static () => DateTime.UtcNow, Fail);

    private static void Fail(string line) => throw new InvalidOperationException(line);

    /// <summary>The largest call of all: the copy of the saved game that goes out every ten seconds.</summary>
    private static double TimeCall(string folder, int times)
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        using var server = new ServerInGame(folder, DevelopmentSecret.Value, static () => DateTime.UtcNow, Fail);
        SdkContext.Current.OwnServer = server;
        VelmoraGame.Prepare();
        GameInit.InitStorage();
        var storage = StorageManager.Instance;
        // The storage has to be set up by InitStorage before it can be filled, and it is filled
        // before the login, so that the first copy sent afterwards already has its full size.
        SavedGame.FillIn(storage);
        storage.GetStorage<StorageDeco>().NotFirstPlay = true;
        AccountManager.Instance.Login(null);
        game.Run(1);

        // Here workers do everything at once, so that the call has come back when it has gone out.
        return Time(times, () =>
        {
            // Another coin each round makes every copy differ from the one before.
            storage.GetStorage<StorageTessalyCommonProtect>().Coin++;
            ulong before = storage.RemoteVersionAck;
            storage.UploadProfile();
            game.Frame();
            // The acknowledged version has to move within this single frame. Otherwise the time
            // would be that of a request without its answer, and the figure would look too good.
            if (storage.RemoteVersionAck == before)
            {
                throw new InvalidOperationException("The server has not taken the copy.");
            }
        });
    }

    /// <summary>Players who each wait for an answer before they ask again: one look at the letters after another, and now and then a new copy of the game.</summary>
    private static async Task<double> CountCalls(string folder, TimeSpan length)
    {
        using var server = Open(folder);
        // Port 0 lets the system choose a free one; Ask takes the real address from the door.
        await using var door = await WebDoor.Open(server, "http://127.0.0.1:0");
        using var client = new HttpClient();
        byte[] key = Encoding.UTF8.GetBytes(DevelopmentSecret.Value);
        string json = $$"""{ "StorageCommon": { "name": "{{new string('x', 10_000)}}" } }""";
        int count = 0;
        // Starts when the door is open, so logins and new profiles count as calls too. Players
        // stop asking once the length is over, but calls under way still finish, which is why the
        // count is divided by the time really elapsed.
        var clock = Stopwatch.StartNew();
        await Task.WhenAll(Enumerable.Range(0, Players).Select(number => Task.Run(() => Play($"device {number}"))));
        return count / clock.Elapsed.TotalSeconds;

        async Task Play(string device)
        {
            var login = await Ask<SLogin>(new CLogin { DeviceId = device, Checksum = LoginChecksum.Of(device, DevelopmentSecret.Value) }, "");
            await Ask<SCreateProfile>(new CCreateProfile { Profile = new Profile { Json = json, Version = 1 } }, login.Token);
            for (ulong call = 1; clock.Elapsed < length; call++)
            {
                // Calls 10, 20, 30 and so on send a copy of the game, with the call's number as
                // its version; the nine between them list the letters.
                if (call % 10 == 0)
                {
                    await Ask<SUpdateProfile>(new CUpdateProfile { Profile = new Profile { Json = json, Version = call }, OldVersion = call - 1 }, login.Token);
                }
                else
                {
                    await Ask<SListMail>(new CListMail(), login.Token);
                }
            }
        }

        async Task<TReply> Ask<TReply>(IMessage request, string token)
            where TReply : IMessage<TReply>, new()
        {
            // The path is the request's type name without its first letter: CListMail goes to
            // /api/ListMail. A request type without such a prefix would lose a letter of its real
            // name.
            using var message = new HttpRequestMessage(HttpMethod.Post, $"{door.Address}/api/{request.GetType().Name[1..]}");
            message.Headers.Add(ApiHeaders.Token, token);
            message.Content = new ByteArrayContent(RC4.Encrypt(key, request.ToByteArray()));
            using var response = await client.SendAsync(message);
            // The outcome stands in a header, where 0 means success, and is looked at before the
            // body is decrypted and parsed.
            if (response.Headers.GetValues(ApiHeaders.ErrorNumber).First() != "0")
            {
                throw new InvalidOperationException($"{request.GetType().Name}: {response.Headers.GetValues(ApiHeaders.ErrorText).First()}");
            }

            var reply = new TReply();
            reply.MergeFrom(RC4.Decrypt(key, await response.Content.ReadAsByteArrayAsync()));
            // The players run on several threads, and a plain increment could lose calls. Only a
            // reply that has been read in full is counted.
            Interlocked.Increment(ref count);
            return reply;
        }
    }
}
