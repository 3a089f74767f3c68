/*
 * Reads effect books from the "Effects" folder beside the test assembly and serves as the asset
 * source while they are parsed. Sprites get the one plain picture; a request for another type is
 * taken as one for a book, named by the last part of its path, and goes through the same cache.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Ostrel.Templates;

namespace Ostrel.Tests.Effects;

/// <summary>The game's effect files, with one plain picture for all that they show.</summary>
internal sealed class EffectFiles : IAssetSource
{
    private readonly Dictionary<string, EffectBook> _books = [];
    private readonly Sprite _picture = CreatePicture("plain");

    public static Sprite CreatePicture(string name) =>
        new(name, new Page(1, 1, [255, 255, 255, 255]), new Area(Vector2.Zero, Vector2.One), new Vector2(128));

    public static IEnumerable<string> Names => Directory.GetFiles(Folder, "*.xml").Select(file => Path.GetFileNameWithoutExtension(file));

    private static string Folder => Path.Combine(AppContext.BaseDirectory, "Effects");

    public EffectBook Load(string name)
    {
        if (!_books.TryGetValue(name, out var book))
        {
            string file = Path.Combine(Folder, name + ".xml");
            // The book is stored only once parsed, so a failed parse leaves nothing behind.
            _books[name] = book = EffectBook.Parse(File.ReadAllText(file), name, this);
        }

        return book;
    }

    public object? TryLoad(Type type, string path) => type == typeof(Sprite) ? _picture : Load(Path.GetFileName(path));
}
