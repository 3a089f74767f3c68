using System.Globalization;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Versions;

namespace Velmora.Tests.Net;

/// <summary>A real content server on this machine, with whims.</summary>
internal sealed class ContentServer : IDisposable
{
    private readonly WebApplication application;
    private readonly Lock key = new();
    private int present;

    public ContentServer()
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
        application = builder.Build();
        application.Run(Answer);

        // Not on the game's thread: what is posted there is lost when a test starts the game anew.
        Task.Run(() => application.StartAsync()).Wait();
    }

    /// <summary>The new bundles by their names.</summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>What it does at the next questions for a file, one after another; then it is as good as any.</summary>
    public Queue<Whim> Whims { get; } = [];

    /// <summary>The parts of files that it was asked for.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>How many files it has sent at the same time.</summary>
    public int MostAtOnce { get; private set; }

    private VersionInfo Version { get; } = VersionManager.ReadBuiltIn();

    /// <summary>Names the server in the settings of the running game.</summary>
    public void Connect() => ConfigurationController.Instance.Res_Server_URL_Beta = application.Urls.First() + "/";

    /// <summary>Has a new version of a bundle.</summary>
    public void Add(string group, string name, byte[] bytes)
    {
        Files[name] = bytes;
        Version.Version = "v9_0_0";
        if (!Version.ResGroups.ContainsKey(group))
        {
            Version.Add(group, new VersionItemInfo { UpdateWholeGroup = true });
        }

        Version.ResGroups[group].Refresh(name, new AssetBundleInfo { AssetBundleName = name, HashString = AssetUtils.FormatMD5(AssetUtils.CreateMD5(bytes)) });
    }

    public void Dispose() => Task.Run(async () =>
    {
        await application.StopAsync(new CancellationToken(canceled: true));
        await application.DisposeAsync();
    }).Wait();

    private async Task Answer(HttpContext call)
    {
        string path = call.Request.Path.Value![1..];
        if (path == $"android/Version.{typeof(VersionInfo).Assembly.GetName().Version!.ToString(3)}.txt")
        {
            await call.Response.WriteAsync(Version.ToJson());
            return;
        }

        string folder = $"android/{Version.Version}/";
        if (!path.StartsWith(folder, StringComparison.Ordinal) || !Files.TryGetValue(path[folder.Length..], out byte[]? file))
        {
            call.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        if (HttpMethods.IsHead(call.Request.Method))
        {
            call.Response.ContentLength = file.Length;
            return;
        }

        Whim whim;
        lock (key)
        {
            Asked.Add($"{path[folder.Length..]} {call.Request.Headers.Range}".TrimEnd());
            whim = Whims.TryDequeue(out var next) ? next : Whim.None;
            MostAtOnce = Math.Max(MostAtOnce, ++present);
        }

        try
        {
            await Send(call, file, whim);
        }
        finally
        {
            lock (key)
            {
                present--;
            }
        }
    }

    private static async Task Send(HttpContext call, byte[] file, Whim whim)
    {
        if (whim == Whim.Refuse)
        {
            call.Response.StatusCode = StatusCodes.Status500InternalServerError;
            return;
        }

        string range = call.Request.Headers.Range.ToString();
        int start = range.Length == 0 || whim == Whim.Whole ? 0 : int.Parse(range["bytes=".Length..].TrimEnd('-'), CultureInfo.InvariantCulture);
        if (start > 0)
        {
            call.Response.StatusCode = StatusCodes.Status206PartialContent;
            call.Response.Headers.ContentRange = $"bytes {start}-{file.Length - 1}/{file.Length}";
        }

        byte[] part = whim == Whim.Other ? [.. file[start..].Select(static one => (byte)~one)] : file[start..];
        while (whim == Whim.Endless)
        {
            await call.Response.Body.WriteAsync(part, call.RequestAborted);
        }

        call.Response.ContentLength = part.Length;
        int length = whim is Whim.Cut or Whim.Stall ? part.Length / 2 : part.Length;
        await call.Response.Body.WriteAsync(part.AsMemory(0, length), call.RequestAborted);
        await call.Response.Body.FlushAsync(call.RequestAborted);
        if (whim == Whim.Stall)
        {
            await Task.Delay(Timeout.Infinite, call.RequestAborted).ContinueWith(static _ => { }, TaskScheduler.Default);
        }
        else if (whim == Whim.Cut)
        {
            // What was sent arrives first.
            await Task.Delay(50);
            call.Abort();
        }
    }
}
