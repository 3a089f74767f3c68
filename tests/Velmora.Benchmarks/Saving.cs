using System.Text;
using Google.Protobuf;
using Ostrel.Windowless;
using Velmora.ClientCore.Storage;
using Velmora.StartUp;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Benchmarks;

/// <summary>The saved game of somebody who has furnished 300 things: writing it, and sending it to the server and back.</summary>
public sealed class Saving : Benchmark
{
    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var game = new WindowlessGame();
        GameInit.InitStorage();
        var storage = StorageManager.Instance;
        SavedGame.FillIn(storage);

        // What a frame waits for; the disk follows in the background.
        yield return new Figure("save.ms", Time(isQuick ? 300 : 3000, storage.SaveToLocal), "ms");
        var profile = new Profile { Json = storage.ToJson(), Version = storage.LocalVersion };
        double kilobytes = Encoding.UTF8.GetByteCount(profile.Json) / 1000d;
        yield return new Figure("save.kb", kilobytes, "kB");
        double milliseconds = Time(isQuick ? 1000 : 10000, () => Profile.Parser.ParseFrom(profile.ToByteArray()));
        yield return new Figure("messages.mb-per-s", kilobytes / milliseconds, "MB/s");
    }
}
