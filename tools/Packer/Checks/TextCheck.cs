/*
 * Gathers the keys of the text table once, when it is built, and then searches the raw text of XML
 * and JSON files for uses of keys. One pattern finds key attributes in XML, the other finds
 * "&key." values in the rest.
 */
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Packer.Tree;

namespace Packer.Checks;

/// <summary>Looks for keys, in windows and tables, that have no text: players would read the key.</summary>
internal sealed partial class TextCheck(ContentTree tree)
{
    private const string Table = "localeen";

    private readonly HashSet<string?> _keys =
    [
        .. from folder in tree.Folders
           where folder.Path == TableCheck.Folder
           from file in folder.Files
           where file.Name == Table
           from row in Parse(file)
           select row.TryGetProperty("key", out var key) ? key.ToString() : null,
    ];

    /// <returns>What is wrong.</returns>
    public IEnumerable<string> Check(ContentFile file)
    {
        // Without a readable table every use would be told as missing, so nothing is checked.
        if (_keys.Count == 0)
        {
            yield break;
        }

        string text = Encoding.UTF8.GetString(file.Bytes);
        foreach (Match use in (file.Extension == ".xml" ? InTemplates : InTables).Matches(text))
        {
            if (!_keys.Contains(use.Groups[1].Value))
            {
                yield return $"{file.Path}({text.AsSpan(0, use.Index).Count('\n') + 1}): error: There is no text '{use.Groups[1]}' in {Table}.json.";
            }
        }
    }

    /// <summary>
    /// The space before the name keeps an attribute such as hotkey="x" from matching.
    /// </summary>
    [GeneratedRegex("\\skey=[\"']([^\"']*)")]
    private static partial Regex InTemplates { get; }

    /// <summary>
    /// Of "&amp;key.ui_ok" the group holds "ui_ok", the form in which the table has its keys.
    /// </summary>
    [GeneratedRegex("\"&key\\.([^\"]*)\"")]
    private static partial Regex InTables { get; }

    /// <summary>A table that can't be read is told of elsewhere.</summary>
    private static JsonElement[] Parse(ContentFile file)
    {
        try
        {
            return JsonSerializer.Deserialize<JsonElement[]>(file.Bytes) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
