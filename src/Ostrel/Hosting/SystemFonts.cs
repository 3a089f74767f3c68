using Ostrel.Text;

namespace Ostrel.Hosting;

/// <summary>Looks for characters that the game's own fonts lack among those of the machine. Only done when somebody types one.</summary>
public static class SystemFonts
{
    /// <summary>Fonts with many characters, which are worth to be asked first.</summary>
    private static readonly string[] Favourites = ["NotoSans", "DroidSansFallback", "arialuni", "segoeui", "seguisym", "msyh", "malgun", "PingFang", "Arial Unicode", "DejaVuSans"];

    private static readonly string[] Folders =
    [
        "/usr/share/fonts",
        "/usr/local/share/fonts",
        "/System/Library/Fonts",
        "/Library/Fonts",
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
    ];

    private static readonly PerGame<List<FontFace>?> FacesSlot = new();

    /// <summary>A font of the machine that has the character, if any.</summary>
    public static FontFace? Find(int character)
    {
        var faces = FacesSlot.Value ??= [.. ListFiles().Select(TryOpen).OfType<FontFace>()];
        bool isPicture = character >= 0x1F000;
        return faces.Find(face => face.HasPictures == isPicture && face.GlyphOf(character) != FontFace.MissingGlyph)
            ?? faces.Find(face => face.GlyphOf(character) != FontFace.MissingGlyph);
    }

    private static FontFace? TryOpen(string file)
    {
        try
        {
            return new FontFace(file);
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            return null; // The next one may do.
        }
    }

    private static IEnumerable<string> ListFiles()
    {
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true, MatchCasing = MatchCasing.CaseInsensitive };
        return Folders.Where(folder => folder.Length > 0 && Directory.Exists(folder))
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.?t?", options))
            .OrderBy(Rank)
            .ThenBy(file => file.Contains("Bold", StringComparison.Ordinal) ? 0 : 1)
            .ThenBy(file => file, StringComparer.Ordinal);
    }

    private static int Rank(string file)
    {
        int rank = Array.FindIndex(Favourites, name => Path.GetFileName(file).StartsWith(name, StringComparison.OrdinalIgnoreCase));
        return rank < 0 ? Favourites.Length : rank;
    }
}
