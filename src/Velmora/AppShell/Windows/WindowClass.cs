using Ostrel.Hosting;
using Ostrel.Templates;
using Velmora.ClientCore.Collections;

namespace Velmora.AppShell.Windows;

/// <summary>The class behind a window's name: that of the template, with "Controller" behind it.</summary>
internal static class WindowClass
{
    public static Type? TryFind(string windowName) =>
        ComponentTypes.Known.TryFind(new TreeFolder { fullPath = windowName }.name + "Controller") is { } type && type.IsSubclassOf(typeof(UIWindow)) ? type : null;

    /// <summary>Whether a window can be opened with some data. If not, the log says why.</summary>
    public static bool CanOpen(string windowName, object? data)
    {
        if (TryFind(windowName) is not { } type)
        {
            Log.Error(windowName + " Cant find UIWindow");
            return false;
        }

        var wanted = FindDataType(type);
        bool fits = wanted?.IsInstanceOfType(data) ?? data == null;
        if (!fits)
        {
            Log.Error($"{windowName} opens with {wanted?.Name ?? "nothing"}, not with {data?.GetType().Name ?? "nothing"}.");
        }

        return fits;
    }

    private static Type? FindDataType(Type? type)
    {
        while (type != null && !(type.IsGenericType && type.GetGenericTypeDefinition() == typeof(PopWindow<>)))
        {
            type = type.BaseType;
        }

        return type?.GenericTypeArguments[0];
    }
}
