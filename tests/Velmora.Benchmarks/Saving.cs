using System.Text;
using Google.Protobuf;
using Ostrel.Windowless;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.StartUp;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Benchmarks;

/// <summary>The saved game of somebody who has furnished 300 things: writing it, and sending it to the server and back.</summary>
public sealed class Saving : Benchmark
{
    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var game = new WindowlessGame();
        StartUpWork.InitStorage();
        var storage = StorageManager.Instance;
        FillIn(storage);

        // What a frame waits for; the disk follows in the background.
        yield return new Figure("save.ms", Time(isQuick ? 300 : 3000, storage.SaveToLocal), "ms");
        var profile = new Profile { Json = storage.ToJson(), Version = storage.LocalVersion };
        double kilobytes = Encoding.UTF8.GetByteCount(profile.Json) / 1000d;
        yield return new Figure("save.kb", kilobytes, "kB");
        double milliseconds = Time(isQuick ? 1000 : 10000, () => Profile.Parser.ParseFrom(profile.ToByteArray()));
        yield return new Figure("messages.mb-per-s", kilobytes / milliseconds, "MB/s");
    }

    private static void FillIn(StorageManager storage)
    {
        for (int chapter = 0; chapter < 30; chapter++)
        {
            var tasks = new StorageMainTask { MainTaskID = 1001 + chapter, MainTaskState = 2, IsDialogueShow = 1 };
            for (int i = 0; i < 10; i++)
            {
                tasks.ListRoomTask.Add(new StorageRoomTask { RoomTaskID = 100401 + chapter * 100 + i, TaskState = 2, TaskSpriteID = 3 });
            }

            storage.GetStorage<StorageDeco>().TaskData.AllTask.Add(tasks);
        }

        foreach (int id in (int[])[1, 2, 3, 100, 101, 102, 200, 201, 202, 203])
        {
            storage.GetStorage<StorageTessalyCommonProtect>().Goods.Add($"{id}", id);
        }
    }
}
