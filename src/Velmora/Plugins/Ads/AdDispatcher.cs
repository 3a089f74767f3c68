using Ostrel.Hosting;
using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Ads;

/// <summary>Decides whose ad comes next.</summary>
public static class AdDispatcher
{
    /// <summary>Draws a network by its share, and takes the oldest ad of its own out of the list.</summary>
    /// <param name="sources">Ads of one kind that can be shown now.</param>
    /// <returns>Null when none of these networks has a share.</returns>
    public static AdsUnitDefine? PickAdsUnitDefine(List<AdsUnitDefine> sources)
    {
        if (sources.Count == 0)
        {
            return null;
        }

        var weights = AdConfig.Instance.GetWeights(sources[0].m_Type);
        string[] networks = [.. sources.Select(static unit => unit.m_PluginName).Distinct().Where(weights.ContainsKey)];
        int drawn = Dice.Range(0, networks.Sum(name => weights[name]));
        foreach (string name in networks)
        {
            drawn -= weights[name];
            if (drawn < 0)
            {
                var unit = sources.Find(unit => unit.m_PluginName == name)!;
                sources.Remove(unit);
                return unit;
            }
        }

        return null;
    }
}
