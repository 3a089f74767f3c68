using System.Globalization;

namespace Velmora.AppShell.SceneSwitch;

/// <summary>What one screen hands to the next, by names. Each name can be given once.</summary>
public sealed class InitBundle
{
    /// <summary>The chapter that is entered, in digits.</summary>
    public const string chapterID = "chapterID";

    /// <summary>"1" when the player comes from home, the list of chapters or a finished room.</summary>
    public const string fromTag = "fromTag";

    public const string roomResName = "roomResName";
    public const string roomName = "roomName";
    public const string roomDes = "roomDes";

    private readonly Dictionary<string, object> initDatas = [];

    public InitBundle PutString(string key, string value) => PutBundle(key, value);

    public InitBundle PutInt(string key, int value) => PutBundle(key, value.ToString(CultureInfo.InvariantCulture));

    public InitBundle PutFloat(string key, float value) => PutBundle(key, value.ToString(CultureInfo.InvariantCulture));

    public InitBundle PutDic(string key, IReadOnlyDictionary<string, object> value) => PutBundle(key, value);

    public InitBundle PutBundle<T>(string key, T value)
        where T : notnull
    {
        initDatas.Add(key, value);
        return this;
    }

    /// <summary>Null when nothing of that kind was given.</summary>
    public T? GetBundle<T>(string key)
        where T : class => initDatas.GetValueOrDefault(key) as T;

    public string? GetString(string key) => GetBundle<string>(key);

    public IReadOnlyDictionary<string, object>? GetDic(string key) => GetBundle<IReadOnlyDictionary<string, object>>(key);

    /// <exception cref="FormatException">No number was given.</exception>
    public int GetInt(string key) => int.Parse(GetString(key) ?? "", CultureInfo.InvariantCulture);

    /// <exception cref="FormatException">No number was given.</exception>
    public float GetFloat(string key) => float.Parse(GetString(key) ?? "", CultureInfo.InvariantCulture);
}
