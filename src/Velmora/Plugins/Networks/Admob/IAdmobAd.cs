namespace Velmora.Plugins.Networks.Admob;

/// <summary>One place for ads. It can be loaded again after each end.</summary>
public interface IAdmobAd
{
    bool IsLoaded { get; }

    void Load();

    void Show();

    void Destroy();
}
