using Velmora.Server.Calls;

namespace Velmora.Server;

/// <summary>Where whoever runs the server reads the players' messages and answers them.</summary>
public sealed class SupportDesk
{
    private readonly ServerContext context;

    internal SupportDesk(ServerContext context) => this.context = context;

    /// <summary>All lines of all conversations; the one with the latest line comes last.</summary>
    public List<ChatLine> Read() => context.Database.InTurn(() => context.Database.Read(
        $"""
        SELECT player, is_reply, text, written_at FROM messages
        ORDER BY (SELECT max(number) FROM messages AS last WHERE last.player = messages.player), number
        """,
        static row => new ChatLine(row.GetInt64(0), row.GetBoolean(1), row.GetString(2), DateTime.UnixEpoch.AddMilliseconds(row.GetInt64(3)))));

    /// <summary>False when there is no such player.</summary>
    public bool TryAnswer(long player, string text) => context.Database.InTurn(() => TryWrite(player, text, isReply: true));

    /// <summary>Only in a call's turn.</summary>
    internal bool TryWrite(long player, string text, bool isReply) => context.Database.Write($"""
        INSERT INTO messages (player, is_reply, text, written_at) SELECT id, {isReply}, {text}, {context.Now} FROM players WHERE id = {player}
        """) > 0;
}
