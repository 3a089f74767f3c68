using System.Reflection;
using System.Runtime.ExceptionServices;
using Ostrel.Templates;

namespace Ostrel.Resources;

/// <summary>Reads the classes that are made from a text file.</summary>
public static class TextAssets
{
    public static bool IsTextAsset(Type type) =>
        type.GetInterfaces().Any(face => face.IsGenericType && face.GetGenericTypeDefinition() == typeof(ITextAsset<>));

    /// <summary>The asset, or null when the type is none that texts hold.</summary>
    public static object? TryParse(Type type, string text, string file, IAssetSource assets)
    {
        if (!IsTextAsset(type))
        {
            return null;
        }

        try
        {
            return type.GetMethod("Parse", [typeof(string), typeof(string), typeof(IAssetSource)])!.Invoke(null, [text, file, assets]);
        }
        catch (TargetInvocationException error)
        {
            ExceptionDispatchInfo.Throw(error.InnerException!);
            throw;
        }
    }
}
