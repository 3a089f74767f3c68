using System.Reflection;
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Templates;

/// <summary>The component classes that templates can name, by their short names; letter case does not matter.</summary>
public sealed class ComponentTypes
{
    private static readonly PerGame<ComponentTypes> KnownSlot = new(() => new ComponentTypes(
        AppDomain.CurrentDomain.GetAssemblies().Where(assembly => Array.Exists(assembly.GetReferencedAssemblies(), IsEngine))));

    private readonly Dictionary<string, Type?> _types = new(StringComparer.OrdinalIgnoreCase);

    public ComponentTypes(params IEnumerable<Assembly> assemblies)
    {
        foreach (var type in assemblies.Prepend(typeof(ComponentTypes).Assembly).Distinct().SelectMany(assembly => assembly.GetTypes()))
        {
            if (type is { IsAbstract: false, IsGenericTypeDefinition: false } && type.IsSubclassOf(typeof(StageletBehaviour)))
            {
                // Two classes of one name can only be told apart by their full names.
                _types[type.Name] = _types.ContainsKey(type.Name) ? null : type;
                _types[type.FullName!] = type;
            }
        }
    }

    /// <summary>Those of the engine and of every loaded assembly that builds on it.</summary>
    public static ComponentTypes Known => KnownSlot.Value;

    public Type? TryFind(string name) => _types.GetValueOrDefault(name);

    private static bool IsEngine(AssemblyName name) => name.Name == typeof(ComponentTypes).Assembly.GetName().Name;
}
