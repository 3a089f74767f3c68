/*
 * Turns the child elements of one root into models and keeps them by name; Parse is the only way
 * to get a set, and a repeated name ends it with an exception.
 */
using System.Xml.Linq;
using Ostrel.Templates;

namespace Ostrel.Models;

/// <summary>Several models in one file, such as all that stood in a room before.</summary>
public sealed class ModelSet : ITextAsset<ModelSet>
{
    private readonly Dictionary<string, Model> _models = [];

    private ModelSet()
    {
    }

    public static string RootElement => "originals";

    public IReadOnlyCollection<Model> Models => _models.Values;

    public static ModelSet Parse(string text, string file, IAssetSource assets)
    {
        var set = new ModelSet();
        foreach (var element in XElement.Parse(text, LoadOptions.SetLineInfo).Elements())
        {
            var model = new Model(element, file);
            // A model without a name is kept under "", so two nameless ones clash like any other
            // pair.
            if (!set._models.TryAdd(model.Name, model))
            {
                throw new TemplateException(file, element, $"There are two models '{model.Name}'.");
            }
        }

        return set;
    }

    public Model? TryGet(string name) => _models.GetValueOrDefault(name);
}
