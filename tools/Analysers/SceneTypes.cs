/*
 * Tells whether a variable of a given type could hold a scene object. TryRead walks the engine's
 * assembly, those that refer to it directly and the one being compiled, and notes which of their
 * interfaces the scene classes implement. After that the set stays as it is, and MayBeSceneObject
 * only looks into it or climbs base types.
 */
using Microsoft.CodeAnalysis;

namespace Analysers;

/// <summary>Which types a scene object may stand behind: its classes, and the interfaces that some of them implement.</summary>
internal sealed class SceneTypes
{
    private readonly INamedTypeSymbol _sceneObject;
    /// <summary>
    /// Holds original definitions, so type arguments play no part: a scene class with
    /// IHolder&lt;int&gt; also makes IHolder&lt;string&gt; count.
    /// </summary>
    private readonly HashSet<ITypeSymbol> _interfaces = new(SymbolEqualityComparer.Default);

    private SceneTypes(INamedTypeSymbol sceneObject) => _sceneObject = sceneObject;

    /// <summary>Null where the engine is out of sight.</summary>
    public static SceneTypes? TryRead(Compilation compilation)
    {
        if (compilation.GetTypeByMetadataName("Ostrel.Scenes.SceneObject") is not { } sceneObject)
        {
            return null;
        }

        var types = new SceneTypes(sceneObject);
        string engine = sceneObject.ContainingAssembly.Name;
        var houses = compilation.SourceModule.ReferencedAssemblySymbols
            .Where(assembly => assembly.Name == engine || assembly.Modules.Any(module => module.ReferencedAssemblies.Any(used => used.Name == engine)))
            .Append(compilation.Assembly)
            .ToList();
        foreach (var house in houses)
        {
            types.Collect(house.GlobalNamespace, houses);
        }

        return types;
    }

    /// <summary>
    /// A type parameter counts if one of its constraints does, so a bare T gives false.
    /// </summary>
    public bool MayBeSceneObject(ITypeSymbol type) => type switch
    {
        ITypeParameterSymbol parameter => parameter.ConstraintTypes.Any(MayBeSceneObject),
        { TypeKind: TypeKind.Interface } => _interfaces.Contains(type.OriginalDefinition),
        _ => IsSceneObject(type),
    };

    private void Collect(INamespaceOrTypeSymbol place, List<IAssemblySymbol> houses)
    {
        foreach (var member in place.GetMembers().OfType<INamespaceOrTypeSymbol>())
        {
            if (member is INamedTypeSymbol { TypeKind: TypeKind.Class } type && IsSceneObject(type))
            {
                // Interfaces from elsewhere, IDisposable say, seldom hide one.
                _interfaces.UnionWith(type.AllInterfaces.Select(one => one.OriginalDefinition).Where(one => houses.Contains(one.ContainingAssembly, SymbolEqualityComparer.Default)));
            }

            // Goes on into types as well as namespaces, whether or not the type matched, so that
            // nested classes are found too.
            Collect(member, houses);
        }
    }

    private bool IsSceneObject(ITypeSymbol type) =>
        SymbolEqualityComparer.Default.Equals(type, _sceneObject) || (type.BaseType is { } parent && IsSceneObject(parent));
}
