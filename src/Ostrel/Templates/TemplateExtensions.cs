using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Templates;

public static class TemplateExtensions
{
    /// <summary>
    /// A living copy of a template, or of a living object, below <paramref name="parent"/> or at the root of
    /// the active scene. Its components have been created when this returns.
    /// </summary>
    [Living]
    public static Scenode Instantiate(this Scenode template, Scenode? parent = null, string? name = null)
    {
        var copy = Copier.Copy(template);
        copy.Name = name ?? template.Name;
        if (!parent.IsAlive())
        {
            copy.SetScene(RunningGame.Current.Scenes.Active);
        }
        else
        {
            copy.SetParent(parent, keepWorld: false);
        }

        return copy;
    }
}
