using System.Globalization;
using Velmora.Server.Data;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server.Calls;

/// <summary>Letters to all players and to single ones, each with its gifts until the player has taken them.</summary>
internal sealed class MailCalls(ServerContext context)
{
    public void AddTo(CallTable calls)
    {
        calls.Add<CListMail, SListMail>(List);
        calls.Add<CClaimMail, SClaimMail>(Claim);
    }

    private SListMail List(long player, CListMail request)
    {
        var claimed = GetClaimed(player);
        var reply = new SListMail();
        reply.Mails.AddRange(GetAll(player)
            .Where(mail => !claimed.Contains(mail.Id) && mail.Letter.IsOpen(context.UtcNow))
            .Select(mail => mail.Letter.Write(mail.Id, player)));
        return reply;
    }

    /// <summary>The owner may ask again, since an answer can get lost; even when the letter has been taken out of the file meanwhile. A letter that he still has on his screen counts even when its time is over.</summary>
    private SClaimMail Claim(long player, CClaimMail request)
    {
        Refusal.If(!GetAll(player).Any(mail => mail.Id == request.MailId) && !GetClaimed(player).Contains(request.MailId), "there is no such letter");
        context.Database.Write($"INSERT OR IGNORE INTO claims (player, mail) VALUES ({player}, {request.MailId})");
        return new SClaimMail { MailId = request.MailId };
    }

    private HashSet<string> GetClaimed(long player) =>
        context.Database.Read($"SELECT mail FROM claims WHERE player = {player}", static row => row.GetString(0)).ToHashSet();

    private IEnumerable<(string Id, Letter Letter)> GetAll(long player)
    {
        var letters = context.Files.Get<Letters>("letters.json");
        var own = context.Database.Read(
            $"SELECT letter, number FROM letters WHERE player = {player}", static row => (Name: row.GetString(0), Number: row.GetInt64(1)));
        return
        [
            .. letters.ToEverybody.Select(static entry => (entry.Key, entry.Value)),
            .. own.Where(one => letters.ToOne.ContainsKey(one.Name))
                .Select(one => (one.Name + "-" + one.Number.ToString(CultureInfo.InvariantCulture), letters.ToOne[one.Name])),
        ];
    }
}
