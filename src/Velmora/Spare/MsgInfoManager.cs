using System.Text.Json;
using Ostrel.Hosting;

namespace Velmora.Spare;

/// <summary>The gifts that friends have sent, and how gifts are written for a server. The game's own server brings none.</summary>
public sealed class MsgInfoManager
{
    private static readonly PerGame<MsgInfoManager> Known = new(static () => new MsgInfoManager());

    public static MsgInfoManager Instance => Known.Value;

    public List<MsgInfo> msgInfos { get; } = [];

    /// <summary>The ids of all gifts, as "[1,2]".</summary>
    public string getMsgIds() => $"[{string.Join(',', msgInfos.Select(static gift => gift.id))}]";

    /// <summary>The form in which gifts go out: they stand as a JSON array under "msgs".</summary>
    public static Dictionary<string, string> sendGift(IReadOnlyCollection<MsgInfo> msgs) => new() { ["msgs"] = JsonSerializer.Serialize(msgs) };
}
