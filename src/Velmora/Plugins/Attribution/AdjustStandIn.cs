using System.Security.Cryptography;
using System.Text;
using Ostrel.Hosting;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Settings;
using Velmora.Plugins.Links;

namespace Velmora.Plugins.Attribution;

/// <summary>
/// Takes the place of Adjust where it can't be reached. What it is told stays in the developers' log. Players have come through the invitation that the
/// settings name, else by themselves.
/// </summary>
public sealed class AdjustStandIn : IAdjustClient
{
    private Action<string> log = static _ => { };

    public string Adid { get; private set; } = "";

    private static TestServiceMood Mood => ConfigurationController.Instance.TestAdjust;

    public void Start(string appToken, Action<string> log, Action<AdjustAttribution> attributed)
    {
        this.log = log;
        Answer("Session", () =>
        {
            Adid = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(DeviceHelper.GetDeviceId())));
            string host = TestInvitation.Host;
            attributed(new AdjustAttribution(host.Length > 0 ? "Invite" : "Organic", host, Adid));
        });
    }

    public void TrackEvent(AdjustEvent happened) => Answer($"Event {happened.Token} {happened.Revenue}", static () => { });

    private void Answer(string subject, Action succeed)
    {
        if (Mood != TestServiceMood.Silent)
        {
            RunningGame.Current.Post(() =>
            {
                bool works = Mood == TestServiceMood.Good;
                log(subject + (works ? " tracked successfully!" : " tracking failed!"));
                if (works)
                {
                    succeed();
                }
            });
        }
    }
}
