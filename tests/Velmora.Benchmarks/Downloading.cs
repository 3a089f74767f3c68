/*
 * Compares the speed of the game's download manager with that of a plain HTTP copy to disk. Run
 * starts a local server that answers each request with the same 16 MiB of random bytes, then lets
 * MeasurePlain and MeasureOwn fetch eight files each, in turns. Both take their time through
 * GetSpeed, and the best round of each makes the figures.
 */
using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Settings;
using Velmora.Net.Downloads;

namespace Velmora.Benchmarks;

/// <summary>New bundles from a server on this machine, checked and in their places; beside it the same files written as they come, without any care.</summary>
public sealed class Downloading : Benchmark
{
    private const int Files = 8;
    private const int FileLength = 16 << 20;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        byte[] file = new byte[FileLength];
        new Random(1).NextBytes(file);
        string digest = AssetUtils.FormatMD5(AssetUtils.CreateMD5(file));
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        // Port 0 lets the system choose a free port, so the address can be read from the server
        // only after it has started.
        builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
        using var server = builder.Build();
        server.Run(async call =>
        {
            call.Response.ContentLength = file.Length;
            // Other methods, such as HEAD, get the length in the header but no body.
            if (call.Request.Method == "GET")
            {
                await call.Response.Body.WriteAsync(file);
            }
        });
        server.StartAsync().Wait();
        string address = server.Urls.First() + "/";
        double own = 0, plain = 0;
        for (int i = 0; i < (isQuick ? 3 : 9); i++)
        {
            // The best round counts, not the mean, so a round slowed by other work on the machine
            // doesn't lower the result.
            plain = Math.Max(plain, MeasurePlain(address));
            own = Math.Max(own, MeasureOwn(address, digest));
        }

        yield return new Figure("download.mb-per-second", own, "MB/s");
        yield return new Figure("download.of-plain", own / plain, "times");
    }

    private static double MeasureOwn(string address, string digest)
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        ConfigurationController.Instance.Res_Server_URL_Beta = address;
        long start = Stopwatch.GetTimestamp();
        // All eight are requested before the first frame, whereas MeasurePlain fetches one after
        // another. One digest serves for all, since the server sends the same bytes under any
        // name.
        var files = Enumerable.Range(0, Files).Select(i => DownloadManager.Instance.DownloadInSeconds($"{i}.ab", digest, null)).ToList();
        while (!files.TrueForAll(static file => file.isFinished))
        {
            game.Frame();
            Thread.Sleep(1);
        }

        // One failed file voids the whole round: the host's lines are thrown instead of a speed.
        return files.TrueForAll(static file => file.result == DownloadResult.Success) ? GetSpeed(start) : throw new InvalidOperationException(string.Join('\n', game.Host.Lines));
    }

    private static double MeasurePlain(string address)
    {
        string folder = Directory.CreateTempSubdirectory("plain-").FullName;
        try
        {
            using var client = new HttpClient();
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < Files; i++)
            {
                using var source = client.GetStreamAsync(new Uri($"{address}{i}.ab")).Result;
                using var target = File.Create(Path.Combine(folder, $"{i}"));
                source.CopyTo(target);
            }

            return GetSpeed(start);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Megabytes here are millions of bytes: 8 files of 16.777216 MB are about 134.2 MB, so two
    /// seconds give 67.1 MB/s.
    /// </summary>
    private static double GetSpeed(long start) => Files * (FileLength / 1e6) / Stopwatch.GetElapsedTime(start).TotalSeconds;
}
