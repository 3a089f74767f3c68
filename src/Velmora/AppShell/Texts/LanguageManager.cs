using Ostrel.Hosting;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Singletons;

namespace Velmora.AppShell.Texts;

/// <summary>The older texts, which have numbers instead of keys.</summary>
public sealed class LanguageManager : BaseManager<LanguageManager>
{
    /// <summary>Null, and an error in the log, for a number without a text.</summary>
    public string? GetText(int sn, Language language)
    {
        if (TableManager.Instance.GetTableByID<TableLanguage>(sn) is not { } row)
        {
            Log.Error("no txt: " + sn);
            return null;
        }

        return language == Language.ZH ? row.CH : row.EN;
    }
}
