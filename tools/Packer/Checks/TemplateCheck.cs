/*
 * Loads XML files through PackedAssets and turns the exceptions of that loading into messages with
 * a file and a line. The root element picks the type to load, with Scenode for roots that no text
 * asset claims. In a loaded template every button is also tested for a part that can be hit. The
 * loads have a second use: they make PackedAssets note the needs of the bundles.
 */
using System.Reflection;
using System.Xml;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Packer.Tree;

namespace Packer.Checks;

/// <summary>Reads every XML file as the game will: as the text asset whose root element it has, else as a template.</summary>
internal sealed class TemplateCheck(PackedAssets assets, IEnumerable<Assembly> assemblies)
{
    /// <summary>
    /// Classes without a RootElement, or with an empty one, are left out. Each root may belong to
    /// one class, or ToDictionary throws.
    /// </summary>
    private readonly Dictionary<string, Type> _textAssets = assemblies
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => !type.IsAbstract && TextAssets.IsTextAsset(type))
        .Select(type => (Type: type, Root: type.GetProperty("RootElement", BindingFlags.Static | BindingFlags.Public)?.GetValue(null) as string))
        .Where(entry => !string.IsNullOrEmpty(entry.Root))
        .ToDictionary(entry => entry.Root!, entry => entry.Type);

    /// <returns>What is wrong, or null.</returns>
    public string? Check(ContentFolder folder, ContentFile file)
    {
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(file.Bytes));
            reader.MoveToContent();
            string root = reader.LocalName;
            // Files of a plain folder are just read to the end, which raises an XmlException if
            // they aren't well-formed.
            if (folder.Settings.IsPlain)
            {
                while (reader.Read())
                {
                }
            }
            else if (assets.TryLoad(_textAssets.GetValueOrDefault(root, typeof(Scenode)), $"{folder.Path}/{file.Name}") is Scenode template
                && template.GetAll<Button>().Select(static button => button.Node).FirstOrDefault(static button => !CanBeHit(button))?.Name is { } name)
            {
                return $"{file.Path}(1): error: Nothing of the button '{name}' can be hit. Give it a picture, or isTarget=\"true\" to its label.";
            }

            return null;
        }
        catch (TemplateException error)
        {
            // It names the file below the content folder, which may be one that this one takes in.
            return file.Path[..^$"{folder.Path}/{Path.GetFileName(file.Path)}".Length] + error.Message;
        }
        catch (XmlException error)
        {
            return $"{file.Path}({error.LineNumber}): error: {error.Message}";
        }
        catch (Exception error) when (error is FormatException or ArgumentException or InvalidOperationException or NullReferenceException)
        {
            // These exceptions carry no line, so the first one is given. The FormatException of
            // PackedAssets for a file that takes itself in arrives here.
            return $"{file.Path}(1): error: {error.Message}";
        }
    }

    /// <summary>
    /// One target among the graphics of the button is enough.
    /// </summary>
    private static bool CanBeHit(Scenode button) => button.GetAll<Graphic>().Exists(static part => part.IsTarget);
}
