/*
 * Gives the fields and properties of a class one common shape, so that templates can write them by
 * name and copies can carry them over whichever kind they are. Find collects them by reflection
 * when a type is first asked for, IsAuthored leaves out marked members and delegates, and Of keeps
 * the result. Callers then read or write through an entry, handing in the object that owns the
 * value.
 */
using System.Reflection;
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Templates;

/// <summary>
/// A public field or property of a component that templates write and copies take over: what can be both
/// read and set and isn't marked with <see cref="RuntimeOnlyAttribute"/>.
/// </summary>
public sealed class AuthoredMember
{
    private static readonly PerGame<Dictionary<Type, AuthoredMember[]>> Known = new(() => []);

    /// <summary>
    /// One of these two is set, by the constructor that was used, so _property is there whenever
    /// _field is null.
    /// </summary>
    private readonly FieldInfo? _field;
    private readonly PropertyInfo? _property;

    private AuthoredMember(FieldInfo field) => _field = field;

    private AuthoredMember(PropertyInfo property) => _property = property;

    public string Name => _field?.Name ?? _property!.Name;

    public Type Type => _field?.FieldType ?? _property!.PropertyType;

    /// <summary>The members of a type, base classes first, in the order of their declaration.</summary>
    public static AuthoredMember[] Of(Type type)
    {
        var known = Known.Value;
        if (!known.TryGetValue(type, out var members))
        {
            known[type] = members = Find(type);
        }

        return members;
    }

    /// <summary>
    /// The first match wins, so among equal names a base class comes before a derived one, and a
    /// field before a property of the same class.
    /// </summary>
    public static AuthoredMember? TryFind(Type type, string name) =>
        Array.Find(Of(type), member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public object? Get(object owner) => _field != null ? _field.GetValue(owner) : _property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (_field != null)
        {
            _field.SetValue(owner, value);
        }
        else
        {
            _property!.SetValue(owner, value);
        }
    }

    private static AuthoredMember[] Find(Type type)
    {
        var members = new List<AuthoredMember>();
        // The walk goes from the class up to its bases, and the stack hands them out the other way
        // round: pushed as C, B, A, they come out as A, B, C.
        var line = new Stack<Type>();
        for (var level = type; level != null && level != typeof(object) && level != typeof(StageletBehaviour); level = level.BaseType)
        {
            line.Push(level);
        }

        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        foreach (var level in line)
        {
            members.AddRange(level.GetFields(own)
                .Where(field => !field.IsInitOnly && IsAuthored(field, field.FieldType))
                .Select(field => new AuthoredMember(field)));
            members.AddRange(level.GetProperties(own)
                .Where(property => property.GetMethod?.IsPublic == true && property.SetMethod?.IsPublic == true
                    && property.GetMethod.GetBaseDefinition() == property.GetMethod
                    && property.GetIndexParameters().Length == 0 && IsAuthored(property, property.PropertyType))
                .Select(property => new AuthoredMember(property)));
        }

        return [.. members];
    }

    private static bool IsAuthored(MemberInfo member, Type type) =>
        !member.IsDefined(typeof(RuntimeOnlyAttribute)) && !type.IsSubclassOf(typeof(Delegate));
}
