using Velmora.ClientCore.Collections;
using IServiceProvider = Velmora.ClientCore.Plugins.IServiceProvider;

namespace Velmora.Plugins.Groups;

/// <summary>Several services of a kind that are asked as one, in the order in which they were added.</summary>
public abstract class GroupServiceProvider<T>
    where T : IServiceProvider
{
    protected List<T> m_AllService { get; } = [];

    public void AddService(T provider)
    {
        if (!m_AllService.Contains(provider))
        {
            m_AllService.Add(provider);
        }
    }

    /// <summary>Ends all of them, the last one first.</summary>
    public void DisposePlugin(string pluginId)
    {
        for (int i = m_AllService.Count - 1; i >= 0; i--)
        {
            m_AllService[i].DisposePlugin(pluginId);
            m_AllService.RemoveAt(i);
        }
    }

    public override string ToString() => m_AllService.ToStringEx(GetType().Name, static service => service.m_PluginDefine.ToString());
}
