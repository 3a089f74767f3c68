namespace Velmora.Plugins.Networks.Audience;

/// <summary>An ad that is loaded and shown once. After its disposal nothing more is heard of it.</summary>
public interface IAudienceAd : IDisposable
{
    void Load();

    void Show();
}
