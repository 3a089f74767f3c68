using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Timing;
using Velmora.ClientCore.Config;

namespace Velmora.ClientCore.Resources;

/// <summary>
/// For development: notices when the content has been packed anew, and lets everything be loaded again. Add it
/// with <see cref="RunningGame.AddModule"/>; what stands on the screen already is up to whoever listens.
/// </summary>
public sealed class ContentWatch : IFrameModule
{
    private const double Interval = .25;

    private readonly string _file = Path.Combine(RunningGame.Current.Host.ContentFolder, PackagedResources.Folder, "versionfile.ab");
    private DateTime _packed;
    private double _next;

    public ContentWatch() => _packed = File.GetLastWriteTimeUtc(_file);

    /// <summary>Called when the new content can be loaded.</summary>
    public Listeners Changed { get; } = new();

    int IFrameModule.Order => -100;

    void IFrameModule.Frame()
    {
        if (Clock.UnscaledNow < _next)
        {
            return;
        }

        _next = Clock.UnscaledNow + Interval;
        var packed = File.GetLastWriteTimeUtc(_file);
        if (packed == _packed)
        {
            return;
        }

        _packed = packed;
        PackagedResources.Instance.Clear();
        for (var steps = ShippedBundles.CopyFilesToDownloadPath(); steps.MoveNext();)
        {
        }

        ResourcesManager.Instance.Clear();
        TableManager.Instance.Forget();
        Log.Info("The content has changed.");
        Changed.Call();
    }
}
