using VornixSDK.Network.API.Protocol;

namespace Velmora.Server.Data;

/// <param name="PopsUp">Whether it opens by itself; else it waits at home until the player opens it.</param>
/// <param name="Rewards">Goods by the names that the game knows, such as "coin" or "rocket", and how many of each; "energy_infinite" counts seconds.</param>
/// <param name="From">From when on it is delivered; always, without it.</param>
/// <param name="Until">Until when.</param>
internal sealed record Letter(
    string Title, string Message, bool PopsUp = false, Dictionary<string, uint>? Rewards = null, DateTime? From = null, DateTime? Until = null)
{
    public bool IsOpen(DateTime now) => !(now < From) && !(now >= Until);

    public Mail Write(string id, long player)
    {
        var mail = new Mail
        {
            MailId = id,
            PlayerId = (ulong)player,
            MailType = PopsUp ? Mail.Types.MailType.Announcement : Mail.Types.MailType.Normal,
            MailInfo = new Mail.Types.MailInfo { Title = Title, Message = Message },
            IsPop = PopsUp,
        };
        foreach (var (goods, count) in Rewards ?? [])
        {
            mail.Rewards.Add(new Mail.Types.Reward { RewardType = goods, RewardValue = count });
        }

        return mail;
    }
}
