using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Ostrel.Hosting;
using Ostrel.Resources;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;

namespace Velmora.AppShell.Texts;

/// <summary>The texts that the player reads, by the keys that code, templates and tables write in their place.</summary>
public sealed partial class LocaleConfigManager : Manager<LocaleConfigManager>
{
    private const string KeyMark = "&key";

    private readonly List<string> supportedLocale = [Locale.ENGLISH];
    private readonly Dictionary<string, Dictionary<string, string>> localeConfigs = [];
    private string current_locale = Locale.ENGLISH;
    private bool m_Inited;

    /// <summary>Such as "localeen".</summary>
    public string CurrentLocale => current_locale;

    /// <summary>Loads the texts that come with the game, so that the first windows can speak.</summary>
    public void initBackUpConfig()
    {
        if (!m_Inited && PackagedResources.Load<TextAsset>("Export/Configs/localeen") is { } packaged)
        {
            supportedLocale.ForEach(locale => localeConfigs[locale] = Read(packaged.Text));
        }
    }

    /// <summary>Loads the texts of the downloaded content in their place, once.</summary>
    public void InitLocaleConfig()
    {
        if (m_Inited)
        {
            return;
        }

        foreach (string locale in supportedLocale)
        {
            var rows = TableManager.Instance.GetTable<TableLocaleEN>();
            if (rows.Count > 0)
            {
                localeConfigs[locale] = ToMap(rows);
            }
        }

        m_Inited = true;
    }

    public void forceInit()
    {
        DebugUtil.Log("force set locale config");
        m_Inited = false;
        InitLocaleConfig();
    }

    /// <summary>The text for "&amp;key.NAME"; a missing one shows its name, and what is no key comes back as it is.</summary>
    public string GetLocalizedString(string? key)
    {
        if (string.IsNullOrEmpty(key) || !key.StartsWith(KeyMark, StringComparison.Ordinal))
        {
            return key ?? "";
        }

        string name = key[Math.Min(KeyMark.Length + 1, key.Length)..];
        return localeConfigs.GetValueOrDefault(current_locale)?.GetValueOrDefault(name) is { Length: > 0 } text ? text : name;
    }

    /// <summary>The same with values in the place of the marks "%s".</summary>
    public string GetLocalizedStringWithFormats(string key, params string[] values)
    {
        string origin = GetLocalizedString(key);
        if (origin.Length == 0 || origin == key)
        {
            return origin;
        }

        int count = 0;
        string format = ValueMark().Replace(origin, _ => $"{{{count++}}}");
        try
        {
            return string.Format(CultureInfo.CurrentCulture, format, values);
        }
        catch (FormatException error)
        {
            Log.Warning($"The text '{key}' can't take its values: {error.Message}");
            return format;
        }
    }

    public string GetLocalizedStringWithFormat(string key, string content) => GetLocalizedStringWithFormats(key, content);

    public bool SetCurrentLocale(string? locale)
    {
        if (string.IsNullOrEmpty(locale) || locale == current_locale || !supportedLocale.Contains(locale))
        {
            return false;
        }

        current_locale = locale;
        return true;
    }

    /// <summary>Changes all texts, to see whether the windows have room for other languages.</summary>
    public void Rewrite(Func<string, string> change)
    {
        foreach (var texts in localeConfigs.Values)
        {
            foreach (string key in texts.Keys.ToArray())
            {
                texts[key] = change(texts[key]);
            }
        }
    }

    protected override void InitImmediately() => SdkContext.Current.LocalizedString = GetLocalizedString;

    private static Dictionary<string, string> Read(string json)
    {
        try
        {
            return ToMap(TableManager.DeSerialize<TableLocaleEN>(json));
        }
        catch (Exception error) when (error is JsonException or FormatException)
        {
            Log.Error($"The packaged texts can't be read: {error.Message}");
            return [];
        }
    }

    private static Dictionary<string, string> ToMap(IReadOnlyList<TableLocaleEN> rows)
    {
        var map = new Dictionary<string, string>(rows.Count);
        foreach (var row in rows)
        {
            map[row.key] = row.value;
        }

        return map;
    }

    [GeneratedRegex("%s", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex ValueMark();
}
