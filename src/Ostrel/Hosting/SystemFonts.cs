using Ostrel.Text;

namespace Ostrel.Hosting;

/// <summary>Looks for characters that the game's own fonts lack among those of the machine. Only done when somebody types one.</summary>
public static class SystemFonts
{
    /// <summary>How long the game may stand still for a character that perhaps no font has.</summary>
    private const double MostMilliseconds = 100;

    /// <summary>Fonts with many characters, which are worth to be asked first.</summary>
    private static readonly string[] Favourites = ["DroidSansFallback", "NotoSans", "arialuni", "segoeui", "seguisym", "msyh", "malgun", "PingFang", "Arial Unicode", "DejaVuSans"];

    private static readonly string[] Folders =
    [
        "/usr/share/fonts",
        "/usr/local/share/fonts",
        "/System/Library/Fonts",
        "/Library/Fonts",
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
    ];

    private static readonly Slot<List<string>?> FilesSlot = new();

    /// <summary>A font of the machine that has the character, if any.</summary>
    public static FontFace? Find(int character)
    {
        var files = FilesSlot.Value ??= ListFiles();
        var budget = new WorkBudget(MostMilliseconds);
        for (int i = 0; i < files.Count && !budget.IsSpent; i++)
        {
            string file = files[i];
            try
            {
                var face = new FontFace(Path.GetFileNameWithoutExtension(file), File.ReadAllBytes(file));
                if (face.GlyphOf(character) != FontFace.MissingGlyph)
                {
                    return face;
                }
            }
            catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
            {
                // The next one may do.
            }
        }

        return null;
    }

    private static List<string> ListFiles()
    {
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true, MatchCasing = MatchCasing.CaseInsensitive };
        return
        [
            .. Folders.Where(folder => folder.Length > 0 && Directory.Exists(folder))
                .SelectMany(folder => Directory.EnumerateFiles(folder, "*.tt?", options))
                .OrderBy(Rank)
                .ThenBy(file => file, StringComparer.Ordinal),
        ];
    }

    private static int Rank(string file)
    {
        int rank = Array.FindIndex(Favourites, name => Path.GetFileName(file).StartsWith(name, StringComparison.OrdinalIgnoreCase));
        return rank < 0 ? Favourites.Length : rank;
    }
}
