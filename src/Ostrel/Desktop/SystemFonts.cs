using Ostrel.Text;

namespace Ostrel.Desktop;

/// <summary>The fonts that are installed on this machine.</summary>
public static class SystemFonts
{
    /// <summary>The game's texts are bold.</summary>
    private const int BoldWeight = 700;

    /// <summary>Fonts with many characters, which are worth to be asked first.</summary>
    private static readonly string[] Favourites =
        ["NotoSans", "DroidSansFallback", "arialuni", "segoeui", "seguisym", "msyh", "malgun", "PingFang", "AppleSDGothicNeo", "Arial Unicode", "DejaVuSans"];

    private static readonly string[] Folders =
    [
        "/usr/share/fonts",
        "/usr/local/share/fonts",
        "/System/Library/Fonts",
        "/Library/Fonts",
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "fonts"),
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Microsoft/Windows/Fonts"),
    ];

    private static readonly EnumerationOptions Everywhere =
        new() { RecurseSubdirectories = true, IgnoreInaccessible = true, MatchCasing = MatchCasing.CaseInsensitive };

    /// <summary>Opens them all on workers, the best ones first. Of their files only what is looked at gets read.</summary>
    public static Task<IReadOnlyList<FontFace>> OpenAll() =>
        Task.Run<IReadOnlyList<FontFace>>(() =>
        [
            .. Folders.Where(Directory.Exists)
                .SelectMany(folder => Directory.EnumerateFiles(folder, "*.?t?", Everywhere))
                .AsParallel()
                .Select(file => (Name: Path.GetFileName(file), Face: TryOpen(file)!))
                .Where(font => font.Face != null)
                .OrderBy(font => Rank(font.Name))
                .ThenBy(font => Math.Abs(font.Face.Weight - BoldWeight))
                .ThenBy(font => font.Name, StringComparer.Ordinal)
                .Select(font => font.Face),
        ]);

    private static FontFace? TryOpen(string file)
    {
        try
        {
            var face = new FontFace(file);
            face.GlyphOf(' '); // Reads its list of characters now, so that no search in the game waits for the disk.
            return face;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            return null; // The next one may do.
        }
    }

    private static int Rank(string file)
    {
        int rank = Array.FindIndex(Favourites, name => file.StartsWith(name, StringComparison.OrdinalIgnoreCase));
        return rank < 0 ? Favourites.Length : rank;
    }
}
