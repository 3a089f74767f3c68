/*
 * Builds a tree of dormant objects from XML. Read parses the text and ReadNode creates an object,
 * gives it its parent and attributes, and hands its child elements to ReadChild, which calls
 * ReadNode again for ordinary ones. Text reaches its member through ReadValue, which sets plain
 * values and assets at once but queues references to objects in _references; Read resolves these
 * once the tree is complete. Mistakes are thrown as TemplateException with the place in the XML.
 * Since _file and _references belong to the current read, a reader must finish one before it
 * starts the next.
 */
using System.Collections;
using System.Xml;
using System.Xml.Linq;
using Ostrel.Scenes;

namespace Ostrel.Templates;

/// <summary>
/// Reads a template. An element is an object, its tag the class of its main component ("node" for none), its
/// attributes are placement and that component's members. Special children: "add.Class" is a further
/// component, "set.Member" holds a list or a record, "include" takes in another template, and inside it
/// "with path=…" changes what lies below. The attribute "style" takes over attributes from the <see cref="StyleSheet"/>.
/// Without a name an object bears that of its tag, the outermost one that of its file.
/// </summary>
public sealed class TemplateReader(ComponentTypes types, IAssetSource assets)
{
    /// <summary>
    /// Assignments that wait for the whole tree, in the order in which they were read.
    /// </summary>
    private readonly List<Action> _references = [];
    private string _file = "";
    /// <summary>
    /// Loaded at the first element that has a style, then kept for later reads.
    /// </summary>
    private StyleSheet? _styles;

    /// <param name="text">The XML text.</param>
    /// <param name="file">Its name, for messages.</param>
    /// <returns>A dormant object.</returns>
    public Scenode Read(string text, string file)
    {
        _file = file;
        // A read that ended in an exception may have left some behind.
        _references.Clear();
        XElement root;
        try
        {
            root = XElement.Parse(text, LoadOptions.SetLineInfo);
        }
        catch (XmlException error)
        {
            throw new TemplateException(file, error.LineNumber, error.Message);
        }

        var node = ReadNode(root, null);
        // Asked only after ReadNode, which writes the attributes of styles into the element, so a
        // name from a style counts too. A root without one takes the file's name, even if it is an
        // include that brought its own.
        if (root.Attribute("name") == null)
        {
            node.Name = Path.GetFileNameWithoutExtension(file);
        }

        // Only now can a path lead to an element that stands further down in the file.
        foreach (var resolve in _references)
        {
            resolve();
        }

        return node;
    }

    private Scenode ReadNode(XElement element, Scenode? parent)
    {
        string tag = element.Name.LocalName;
        Scenode node;
        StageletBehaviour? main = null;
        if (tag == "include")
        {
            node = Include(element);
            // The first component of an included template plays the part of the main one, so
            // attributes on the include can overwrite its members.
            main = node.Components.Count > 0 ? node.Components[0] : null;
        }
        else
        {
            node = Scenode.CreateDormant(tag);
            if (tag != "node")
            {
                main = node.Add(FindType(element, tag));
            }
        }

        if (parent != null)
        {
            // Comes before the attributes are read, because PlacementReader accepts "size",
            // "anchor" and the like only on a RectTransform. Below a rect every child becomes one
            // as well; a root does so when it writes one of the three attributes asked for below.
            if (parent.Transform is RectTransform)
            {
                node.UseRect();
            }

            node.SetParent(parent, keepWorld: false);
        }
        else if (element.Attribute("size") != null || element.Attribute("margin") != null || element.Attribute("anchor") != null)
        {
            node.UseRect();
        }

        ReadAttributes(element, node, main);
        foreach (var child in element.Elements())
        {
            ReadChild(child, node, main);
        }

        return node;
    }

    private void ReadChild(XElement child, Scenode node, StageletBehaviour? main)
    {
        string tag = child.Name.LocalName;
        if (tag.StartsWith("add.", StringComparison.Ordinal))
        {
            var component = node.Add(FindType(child, tag[4..]));
            // No node is passed, so placement attributes aren't understood here and each attribute
            // must be a member of the component.
            ReadAttributes(child, null, component);
            foreach (var member in child.Elements())
            {
                ReadMember(member, component, node);
            }
        }
        else if (tag.StartsWith("set.", StringComparison.Ordinal))
        {
            ReadMember(child, main.Alive() ?? throw Mistake(child, $"'{node.Name}' has no component."), node);
        }
        else if (tag == "with")
        {
            string path = child.Attribute("path")?.Value ?? throw Mistake(child, "'with' needs a path.");
            var target = node.TryFind(path) ?? throw Mistake(child, $"The included template has no '{path}'.");
            // The target is treated as if its element stood here: its first component takes the
            // attributes, and the children may add components, set members or append further
            // objects to it.
            ReadAttributes(child, target, target.Components.Count > 0 ? target.Components[0] : null);
            foreach (var inner in child.Elements())
            {
                ReadChild(inner, target, target.Components.Count > 0 ? target.Components[0] : null);
            }
        }
        else
        {
            ReadNode(child, node);
        }
    }

    private Scenode Include(XElement element)
    {
        string path = element.Attribute("template")?.Value ?? throw Mistake(element, "'include' needs a template.");
        try
        {
            // The loaded template is copied, since the attributes and children of the include go
            // on to change the object.
            return assets.TryLoad(typeof(Scenode), path) is Scenode template
                ? Copier.Copy(template)
                : throw Mistake(element, $"There is no template '{path}'.");
        }
        catch (FormatException error)
        {
            throw Mistake(element, error.Message);
        }
    }

    private Type FindType(XElement element, string name) =>
        types.TryFind(name) ?? throw Mistake(element, $"There is no component '{name}', or more than one.");

    private void ReadAttributes(XElement element, Scenode? node, StageletBehaviour? component)
    {
        if (element.Attribute("style") is { } style)
        {
            // Styles are written into the element before the loop below, so that their attributes
            // are read like its own.
            _styles ??= assets.TryLoad(typeof(StyleSheet), StyleSheet.Path) as StyleSheet ?? throw Mistake(style, "There is no style sheet.");
            if (!_styles.TryApply(element, out string missing))
            {
                throw Mistake(element, $"There is no style '{missing}'.");
            }
        }

        // What is measured from a corner needs to know the size.
        foreach (var attribute in element.Attributes().OrderBy(attribute => attribute.Name.LocalName is "corner" or "centre"))
        {
            string name = attribute.Name.LocalName;
            // These two have been used already, by Include and ReadChild, and are no members.
            if (name == "template" && element.Name == "include" || name == "path" && element.Name == "with")
            {
                continue;
            }

            try
            {
                // Placement is tried first, so on a node its names hide component members of the
                // same name.
                if (node != null && PlacementReader.TryApply(node, name, attribute.Value))
                {
                    continue;
                }

                if (component == null || AuthoredMember.TryFind(component.GetType(), name) is not { } member)
                {
                    throw new FormatException($"{component.Alive()?.GetType().Name ?? "A node"} has no '{name}'.");
                }

                ReadValue(attribute, member.Type, attribute.Value, component.Node, value => member.Set(component, value));
            }
            catch (Exception error) when (error is not TemplateException)
            {
                throw Mistake(attribute, $"{name}: {(error.InnerException ?? error).Message}");
            }
        }
    }

    private void ReadMember(XElement element, object owner, Scenode node)
    {
        string name = element.Name.LocalName;
        // The prefix is needed directly below an object, to tell members from child objects;
        // inside a component or record the bare name will do.
        name = name.StartsWith("set.", StringComparison.Ordinal) ? name[4..] : name;
        var member = AuthoredMember.TryFind(owner.GetType(), name) ?? throw Mistake(element, $"{owner.GetType().Name} has no '{name}'.");
        if (member.Type.IsAssignableTo(typeof(IList)) && member.Type.IsGenericType)
        {
            // The new list replaces whatever the component's constructor or an included template
            // had put there.
            var list = (IList)Activator.CreateInstance(member.Type)!;
            var itemType = member.Type.GetGenericArguments()[0];
            foreach (var item in element.Elements())
            {
                ReadItem(item, itemType, node, list);
            }

            member.Set(owner, list);
        }
        else
        {
            member.Set(owner, ReadRecord(element, member.Type, node));
        }
    }

    private void ReadItem(XElement item, Type type, Scenode node, IList list)
    {
        if (type.IsAssignableTo(typeof(IAuthoredRecord)))
        {
            list.Add(ReadRecord(item, type, node));
            return;
        }

        // A slot is reserved first because a reference is filled in only at the end of the read;
        // the index keeps its place among the items. Value types need a default value, as their
        // lists take no null.
        int index = list.Add(type.IsValueType ? Activator.CreateInstance(type) : null);
        string text = item.Attribute("value")?.Value ?? item.Value;
        ReadValue(item, type, text, node, value => list[index] = value);
    }

    private object ReadRecord(XElement element, Type type, Scenode node)
    {
        object record = Activator.CreateInstance(type)!;
        foreach (var attribute in element.Attributes())
        {
            var member = AuthoredMember.TryFind(type, attribute.Name.LocalName)
                ?? throw Mistake(attribute, $"{type.Name} has no '{attribute.Name}'.");
            ReadValue(attribute, member.Type, attribute.Value, node, value => member.Set(record, value));
        }

        foreach (var child in element.Elements())
        {
            ReadMember(child, record, node);
        }

        return record;
    }

    /// <summary>
    /// Calls set at once or, for references, after the whole tree has been read, so whatever set
    /// captures must still be the right target then.
    /// </summary>
    private void ReadValue(XObject place, Type type, string text, Scenode node, Action<object?> set)
    {
        if (ValueReader.IsPlain(type))
        {
            try
            {
                set(ValueReader.Read(type, text));
            }
            catch (Exception error) when (error is FormatException or ArgumentException or OverflowException)
            {
                throw Mistake(place, error.Message);
            }
        }
        else if (type.IsArray)
        {
            // Each part is read by the rules for the element type, so "a|b" for an array of
            // objects queues two references.
            string[] parts = text.Split('|');
            var array = Array.CreateInstance(type.GetElementType()!, parts.Length);
            for (int i = 0; i < parts.Length; i++)
            {
                // The closure needs a variable of its own for each round; a deferred one would
                // otherwise see i after the loop, which is 2 for two parts.
                int index = i;
                ReadValue(place, type.GetElementType()!, parts[i], node, value => array.SetValue(value, index));
            }

            set(array);
        }
        else if (type.IsAssignableTo(typeof(SceneObject)) && !text.StartsWith('@'))
        {
            // Errors surface only when this runs, outside the handling in ReadAttributes, which is
            // why the place is captured too.
            _references.Add(() => set(FindReference(place, type, text, node)));
        }
        else
        {
            set(assets.TryLoad(type, text.TrimStart('@')) ?? throw Mistake(place, $"There is no {type.Name} '{text}'."));
        }
    }

    /// <summary>A reference is a path from the element itself; "." is itself. A template is named with "@" in front.</summary>
    private SceneObject FindReference(XObject place, Type type, string path, Scenode node)
    {
        var target = path == "." ? node : node.TryFind(path);
        // A Scenode is the target itself; for other types it is the first component there that
        // fits.
        SceneObject? found = target == null || type == typeof(Scenode)
            ? target
            : target.Components.FirstOrDefault(component => component.GetType().IsAssignableTo(type));
        return found.Alive() ?? throw Mistake(place, $"There is no {type.Name} at '{path}'.");
    }

    private TemplateException Mistake(XObject place, string message) => new(_file, place, message);
}
