using System.Text;
using System.Text.Json;
using Packer.Tree;
using Velmora.Plugins.Configuration;

namespace Packer.Checks;

/// <summary>Reads the settings of the outside services as the game will.</summary>
internal static class ServiceCheck
{
    /// <returns>What is wrong.</returns>
    public static IEnumerable<string> Check(ContentFile file)
    {
        if (file.Name != PluginsInfoManager.Resource)
        {
            return [];
        }

        try
        {
            PluginsInfoManager.Parse(Encoding.UTF8.GetString(file.Bytes));
            return [];
        }
        catch (JsonException error)
        {
            return [$"{file.Path}(1): error: {error.Message}"];
        }
    }
}
