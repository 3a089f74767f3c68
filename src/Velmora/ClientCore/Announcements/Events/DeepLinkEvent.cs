using Velmora.ClientCore.Utilities;
using System.Collections.Specialized;

namespace Velmora.ClientCore.Announcements.Events;

/// <summary>The game was opened through a link.</summary>
public sealed class DeepLinkEvent : Subject<DeepLinkEvent>
{
    public string? route { get; set; }

    public string? title { get; set; }

    public string? content { get; set; }

    /// <summary>All that the link carries; see <see cref="Utils.ParseQueryString"/>.</summary>
    public NameValueCollection? rawData { get; set; }

    public DeepLinkEvent Data(NameValueCollection? query)
    {
        if (query != null)
        {
            (route, title, content) = (query["route"] ?? route, query["title"] ?? title, query["content"] ?? content);
            rawData = query;
        }

        return this;
    }
}
