/*
 * Reads the call names once from the packaged mapping of a short-lived windowless game: the
 * property names of its JSON object, each without its first character.
 */
using System.Text.Json;
using Ostrel.Resources;
using Ostrel.Windowless;

namespace Velmora.Tests.Server;

/// <summary>The calls that the game knows.</summary>
internal static class AllCalls
{
    public static string[] Names { get; } = ReadNames();

    private static string[] ReadNames()
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        using var routes = JsonDocument.Parse(PackagedResources.Load<TextAsset>("mapping")!.Text);
        return [.. routes.RootElement.EnumerateObject().Select(static route => route.Name[1..])];
    }
}
