using System.Globalization;
using System.Text;
using Velmora.Protocol;

namespace Velmora.Server.Alone;

/// <summary>Shows whoever runs the server what players write and do, and passes his answers on.</summary>
internal sealed class Clerk(GameServer server)
{
    /// <param name="words">As <see cref="Options"/> has let them through.</param>
    /// <returns>False when there is no such player.</returns>
    public bool Do(string[] words)
    {
        switch (words)
        {
            case ["answer", var player, var text]:
                bool isKnown = PlayerNumber.TryRead(player, out ulong number) && server.Support.TryAnswer((long)number, text);
                Console.WriteLine(isKnown ? "The player finds it in his chat." : "There is no such player.");
                return isKnown;

            case ["events", .. var players]:
                var events = server.Reports.Read().ConvertAll(static line => (Player: line.Player == 0 ? "0" : PlayerNumber.Write((ulong)line.Player), line));
                events.RemoveAll(line => players.Length > 0 && !players.Contains(line.Player));
                List(
                    events.Select(static one => $"{one.Player}  {one.line.MadeAt.ToLocalTime().ToString("G", CultureInfo.CurrentCulture)}  {one.line.Text}"),
                    players.Length == 0 ? "No game has reported anything yet." : "Nothing was reported of this player.");
                return true;

            default:
                List(
                    server.Support.Read().Select(static line =>
                        $"{PlayerNumber.Write((ulong)line.Player)}  {line.WrittenAt.ToLocalTime().ToString("g", CultureInfo.CurrentCulture)}  {(line.IsReply ? "answer" : "player")}: {line.Text}"),
                    "No player has written yet.");
                return true;
        }
    }

    /// <summary>Players write in any language. A console of Windows knows only some letters until it is told otherwise, and would keep to that after the program.</summary>
    private static void List(IEnumerable<string> lines, string missing)
    {
        var usual = Console.OutputEncoding;
        try
        {
            Console.OutputEncoding = OperatingSystem.IsWindows() ? Encoding.UTF8 : usual;
            foreach (string line in lines.DefaultIfEmpty(missing))
            {
                Console.WriteLine(OnOneLine(line));
            }
        }
        finally
        {
            Console.OutputEncoding = usual;
        }
    }

    /// <summary>What players write must not pass for another line, nor steer the terminal or turn the direction of writing.</summary>
    private static string OnOneLine(string text) => string.Concat(text.Select(static letter =>
        char.IsControl(letter) || letter is '\u2028' or '\u2029' or (>= '\u202A' and <= '\u202E') or (>= '\u2066' and <= '\u2069') ? ' ' : letter));
}
