/*
 * Reads all recipe files below a folder into a list of finished tracks, all within the
 * constructor. AddBlocks cuts the files into blocks; classes and instruments are then taken in
 * before sounds and music, whose readers call back into this book through GetClass and
 * GetInstrument. Add gives each track its folder and a digest of everything here that shapes its
 * sound. The first mistake ends the reading with a RecipeException.
 */
using System.Security.Cryptography;
using System.Text;
using Synth.Instruments;

namespace Synth.Recipes;

/// <summary>
/// All recipes below the content folder. A block is a head line and the indented lines below it. Sounds and music
/// belong to the folder that their file lies in; classes and instruments are there for all.
/// </summary>
public sealed class RecipeBook
{
    public const string Extension = ".recipe";

    /// <summary>The same recipe sounds otherwise when the tool has changed.</summary>
    private static readonly string Tool = Convert.ToHexStringLower(SourceDigest.Get(typeof(RecipeBook).Assembly));

    private readonly Dictionary<string, SoundClass> _classes = [];
    private readonly Dictionary<string, Instrument> _instruments = [];
    /// <summary>
    /// Holds folder and name together, so a name may return in another folder, but "Door" and
    /// "door" in one folder clash.
    /// </summary>
    private readonly HashSet<string> _names = new(StringComparer.OrdinalIgnoreCase);

    public RecipeBook(string content)
    {
        List<List<RecipeLine>> blocks = [];
        // Sorted, so that the order of blocks does not hang on how the file system lists the
        // files.
        foreach (string file in Directory.GetFiles(content, "*" + Extension, SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            AddBlocks(blocks, file);
        }

        // False sorts before true, which puts classes and instruments first wherever they are
        // written. The sort is stable: blocks otherwise keep their order, and of two instruments
        // with one name the later wins.
        foreach (var block in blocks.OrderBy(block => block[0].Keyword is "sound" or "music"))
        {
            var (head, lines) = (block[0], block[1..]);
            switch (head.Keyword)
            {
                case "class":
                    _classes[head.Name] = new(head.Name, head.Number("loudness", -20), head.Number("length", 2));
                    head.RefuseLeftovers();
                    break;
                case "instrument":
                    _instruments[head.Name] = ReadInstrument(head, lines, Write(block));
                    break;
                case "sound":
                    Add(SoundRecipe.Read(head, lines, this), block, content);
                    break;
                case "music":
                    Add([MusicRecipe.Read(head, lines, this)], block, content);
                    break;
                default:
                    throw head.Fault($"unknown block '{head.Keyword}'");
            }
        }
    }

    public List<Track> Tracks { get; } = [];

    public SoundClass GetClass(string name, RecipeLine line) =>
        _classes.TryGetValue(name, out var found) ? found : throw line.Fault($"unknown class '{name}'");

    public Instrument GetInstrument(string name, RecipeLine line) =>
        _instruments.TryGetValue(name, out var found) ? found : throw line.Fault($"unknown instrument '{name}'");

    private static void AddBlocks(List<List<RecipeLine>> blocks, string file)
    {
        int number = 0;
        bool isFirst = true;
        foreach (string text in File.ReadLines(file))
        {
            number++;
            // Skipped lines are still counted, so faults name the right line. They do not end a
            // block, and as they never reach its source, editing them leaves the digests alone.
            if (string.IsNullOrWhiteSpace(text) || text.TrimStart().StartsWith("//", StringComparison.Ordinal))
            {
                continue;
            }

            RecipeLine line = new(file, number, text);
            if (!line.IsIndented)
            {
                blocks.Add([]);
            }
            else if (isFirst)
            {
                // Without this check the line would slip into the last block of the file read
                // before, since all files share one list.
                throw line.Fault("a file starts with a line that is not indented");
            }

            isFirst = false;
            blocks[^1].Add(line);
        }
    }

    private static Instrument ReadInstrument(RecipeLine head, IEnumerable<RecipeLine> lines, string source)
    {
        int test = Pitch.TryRead(head.Text("test", "C5"), out int note) ? note : throw head.Fault("test takes a note");
        double room = head.Number("room", 1);
        head.RefuseLeftovers();
        return new Instrument(test) { Name = head.Name, Layers = [.. lines.Select(line => new Layer(line))], Room = room, Source = source };
    }

    private static string Write(IEnumerable<RecipeLine> block) => string.Join('\n', block.Select(line => line.Source));

    private void Add(IEnumerable<Track> tracks, List<RecipeLine> block, string content)
    {
        // A recipe in "music/town" below the content folder gives "music/town"; one directly in
        // the content folder gives ".".
        string folder = Path.GetRelativePath(content, Path.GetDirectoryName(block[0].File)!).Replace('\\', '/');
        foreach (var track in tracks)
        {
            if (!_names.Add($"{folder}/{track.Name}"))
            {
                throw block[0].Fault($"another sound here bears the name '{track.Name}', too");
            }

            // Only the instruments that the track plays count, so changing another one does not
            // make this track anew.
            var instruments = track.Notes.Select(note => note.Instrument).Distinct().Select(instrument => instrument.Source);
            // The record's ToString writes out name, loudness and length, so a change to the class
            // changes the digest too. SoundFiles names its cache folders by this digest; whatever
            // else comes to shape the sound must go in here.
            string all = string.Join('\n', [Tool, track.Name, track.Class.ToString(), Write(block), .. instruments]);
            Tracks.Add(track with { Folder = folder, Digest = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(all))) });
        }
    }
}
