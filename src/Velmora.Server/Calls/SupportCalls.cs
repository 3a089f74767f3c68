/*
 * Lets a player write to the support, read the whole conversation and ask whether there is news.
 * Messages of both sides lie in one table, told apart by is_reply. List moves the player's
 * read_reply mark to the newest reply, and Check looks for replies numbered above that mark, so
 * news lasts until the player lists the messages.
 */
using Velmora.Server.Data;
using VornixSDK.Network.API.Protocol;
using static VornixSDK.Network.API.Protocol.UserComplainMessage.Types;

namespace Velmora.Server.Calls;

/// <summary>The conversation of each player with whoever runs the server.</summary>
internal sealed class SupportCalls(ServerContext context, SupportDesk desk)
{
    /// <summary>
    /// The refusal in Send names this number in its text, so both must change together.
    /// </summary>
    private const int LongestMessage = 2000;

    /// <summary>Who writes several messages in a row gets one confirmation.</summary>
    private static readonly long ConfirmationPause = (long)TimeSpan.FromHours(12).TotalMilliseconds;

    public void AddTo(CallTable calls)
    {
        calls.Add<CSendUserComplainMessage, SSendUserComplainMessage>(Send);
        calls.Add<CListUserComplainMessage, SListUserComplainMessage>(List);
        calls.Add<CCheckUserComplainMessage, SCheckUserComplainMessage>(Check);
    }

    private SSendUserComplainMessage Send(long player, CSendUserComplainMessage request)
    {
        // A request without a message counts as an empty text and is refused like one.
        string text = request.Message?.Message ?? "";
        Refusal.If(text.Length is 0 or > LongestMessage, "a message has between 1 and 2000 letters");
        desk.TryWrite(player, text, isReply: false);
        // Any reply within the pause holds the confirmation back, not just an earlier
        // confirmation. After a reply at 08:00, a message at 19:00 gets none, but one at 20:00
        // does.
        if (context.Database.TryGetNumber(
            $"SELECT 1 FROM messages WHERE player = {player} AND is_reply AND written_at > {context.Now - ConfirmationPause}") == null)
        {
            desk.TryWrite(player, context.Files.Get<SupportTexts>("support.json").Confirmation, isReply: true);
        }

        return new SSendUserComplainMessage();
    }

    private SListUserComplainMessage List(long player, CListUserComplainMessage request)
    {
        // Without any reply max gives null, which ifnull turns into 0, below the number of a first
        // reply. With replies 4 and 9 the mark becomes 9, and Check reports news again only from a
        // higher number on.
        context.Database.Write($"""
            UPDATE players SET read_reply = (SELECT ifnull(max(number), 0) FROM messages WHERE player = {player} AND is_reply) WHERE id = {player}
            """);
        var reply = new SListUserComplainMessage();
        reply.Messages.AddRange(context.Database.Read(
            $"SELECT is_reply, text, written_at FROM messages WHERE player = {player} ORDER BY number",
            row => new UserComplainMessage
            {
                PlayerId = (ulong)player,
                MessageType = row.GetBoolean(0) ? MessageType.Reply : MessageType.Complain,
                Message = row.GetString(1),
                CreatedAt = (ulong)row.GetInt64(2),
            }));
        return reply;
    }

    /// <summary>News is what the player has not been shown yet.</summary>
    private SCheckUserComplainMessage Check(long player, CCheckUserComplainMessage request) => new()
    {
        Result = context.Database.TryGetNumber($"""
            SELECT 1 FROM messages JOIN players ON players.id = player WHERE player = {player} AND is_reply AND number > read_reply
            """) != null,
    };
}
