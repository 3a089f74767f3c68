using System.Globalization;

namespace Packer;

/// <summary>Says every few seconds how far some work is; else a first build would seem to hang. Short work is done in silence.</summary>
internal sealed class Progress : IProgress<double>, IDisposable
{
    private readonly Timer _timer;
    private double _share;

    public Progress(string work) => _timer = new Timer(
        _ => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{work}: {_share * 100:0} %")), null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(3));

    /// <summary>May be called by any thread.</summary>
    public void Report(double value) => _share = value;

    public void Dispose() => _timer.Dispose();
}
