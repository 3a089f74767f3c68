using Ostrel.Hosting;

namespace Velmora.ClientCore.Settings;

/// <summary>Where the game is found on the web: its page in the store, and those where its players meet.</summary>
public sealed class CommunityPages
{
    private const string Path = "Settings/CommunityPages";

    private static readonly PerGame<CommunityPages> Record = new(static () => SettingsRecord.Load<CommunityPages>(Path));

    public string Store = "";
    public string Facebook = "";
    public string FacebookId = "";
    public string InstagramName = "";
    public string InstagramId = "";
    public string TwitterName = "";
    public string TwitterId = "";

    public static CommunityPages Instance => Record.Value;
}
