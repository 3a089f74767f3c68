using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.TestAds;

/// <summary>A made-up ad, as the stand-ins for the networks' clients keep it: it is loaded, shown once, and loaded again.</summary>
internal sealed class TestAd(ITestAds ads, AD_Type kind, string network)
{
    private bool isDisposed;

    public bool IsLoaded { get; private set; }

    public void Load(Action loaded, Action<string> failed) => ads.Load(kind, error =>
    {
        if (isDisposed)
        {
            return;
        }

        IsLoaded = error == null;
        if (error == null)
        {
            loaded();
        }
        else
        {
            failed(error);
        }
    });

    /// <summary>For clients that see to the next ad by themselves, and go on trying.</summary>
    public void KeepLoaded(Action? loaded = null) => Load(loaded ?? (static () => { }), _ => KeepLoaded(loaded));

    /// <param name="steps">Where it has no <see cref="TestAdSteps.Failed"/>, an ad that can't be shown just closes.</param>
    public void Show(TestAdSteps steps)
    {
        IsLoaded = false;
        ads.Show(kind, network, steps with { Failed = steps.Failed ?? (_ => steps.Closed?.Invoke()) });
    }

    /// <summary>Nothing more is heard of it.</summary>
    public void Dispose() => isDisposed = true;
}
