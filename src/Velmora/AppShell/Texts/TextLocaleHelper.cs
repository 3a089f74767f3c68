using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Texts;

public static class TextLocaleHelper
{
    /// <summary>Replaces the keys that labels show by their texts.</summary>
    /// <param name="root">The labels of this object and of all below it.</param>
    /// <param name="withInactive">Whether switched-off ones count, too.</param>
    public static void SetTextLocale(Scenode root, bool withInactive = false)
    {
        foreach (var label in root.GetAll<Label>(withInactive))
        {
            label.Text = LocaleConfigManager.Instance.GetLocalizedString(label.Text.Trim());
        }
    }
}
