using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Storage;
using Velmora.Decoration.Chapters;
using Velmora.Net.Account;
using Velmora.Protocol;
using Velmora.Server.InGame;
using Velmora.StartUp;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Benchmarks;

/// <summary>What it costs the game to tell its server what the player does.</summary>
public sealed class Reporting : Benchmark
{
    private const int ReportsInAFrame = 20;

    /// <summary>As many as the game keeps while it is offline.</summary>
    private const int Kept = 4096;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        string folder = Directory.CreateTempSubdirectory("velmora-").FullName;
        try
        {
            using var game = new WindowlessGame(ContentLocation.Find());
            using var server = new ServerInGame(folder, DevelopmentSecret.Value, static () => DateTime.UtcNow, static line => throw new InvalidOperationException(line));
            SdkContext.Current.OwnServer = server;
            VelmoraGame.Prepare();
            GameInit.RunAtOnce();

            SavedGame.FillIn(StorageManager.Instance);
            Global.SetInitData();
            AccountManager.Instance.Login(null);
            game.Run(2);

            // First offline, then all of it to the server. Here workers do everything at once, so the last frame ends when the server has the last report.
            var line = SdkContext.Current.Server;
            double seconds = Time(isQuick ? 3 : 9, () =>
            {
                SdkContext.Current.Server = new NoGameServer();
                for (int i = 0; i < Kept; i++)
                {
                    Report();
                }

                game.Run(3);
                SdkContext.Current.Server = line;
                game.Run((Kept / 16 + 1) * WindowlessGame.FrameLength);
            }) / 1000;
            yield return new Figure("reports.events-per-second", Kept / seconds, "events/s");

            game.Host.HasWorkers = true;
            double[] frames = Time(
                isQuick ? 300 : 1000,
                game.Frame,
                () =>
                {
                    for (int i = 0; i < ReportsInAFrame; i++)
                    {
                        Report();
                    }

                    game.Frame();
                },
                () =>
                {
                    // The server answers; that is another frame's business.
                    Thread.Sleep(2);
                    game.Frame();
                });
            yield return new Figure("reports.frame-ms", frames[1] - frames[0], "ms");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static void Report() => TessalyCommon.Instance.m_BI.ItemChange_BI(
        BiEventDecoration.Types.Item.Coin, 100, 10, new TessalyPosData { m_Pos = TessalyPos.CompleteLevelGotCoin }, 1);
}
