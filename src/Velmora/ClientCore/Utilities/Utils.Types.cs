using Velmora.ClientCore.Collections;

namespace Velmora.ClientCore.Utilities;

/// <content>Classes found by name or kind, and deep copies.</content>
public static partial class Utils
{
    /// <summary>The class of that full name, from whatever code is loaded.</summary>
    public static Type? GetTypeFromAssembly(string typeName) =>
        AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetType(typeName)).FirstOrDefault(type => type != null);

    /// <summary>All other types of T's assembly that can stand for a T.</summary>
    public static IEnumerable<Type> FindInheritorTypes<T>() =>
        typeof(T).Assembly.GetTypes().Where(type => type != typeof(T) && type.IsAssignableTo(typeof(T)));

    /// <summary>A copy that shares nothing with the value: lists, dictionaries and records within it are copied, too.</summary>
    public static T DeepClone<T>(T value) => (T)new DeepCopier().Copy(value)!;
}
