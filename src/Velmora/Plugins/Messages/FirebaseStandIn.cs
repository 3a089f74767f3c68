using Ostrel.Hosting;
using Velmora.ClientCore.Settings;
using Velmora.Plugins.Links;

namespace Velmora.Plugins.Messages;

/// <summary>Takes the place of Firebase where it can't be reached. It brings the link of whoever has come through the invitation that the settings name.</summary>
public sealed class FirebaseStandIn : IFirebaseClient
{
    public void CheckDependencies(Action<int> over)
    {
        var mood = ConfigurationController.Instance.TestFirebase;
        if (mood != TestServiceMood.Silent)
        {
            RunningGame.Current.Post(() => over(mood == TestServiceMood.Good ? 0 : 1));
        }
    }

    public void Subscribe(Action<string> tokenReceived, Action<string> messageReceived, Action<Uri> linkReceived) => RunningGame.Current.Post(() =>
    {
        tokenReceived("stand-in");
        messageReceived("stand-in");
        if (TestInvitation.Host is { Length: > 0 } host)
        {
            linkReceived(new Uri("velmora://b?invitor=" + host));
        }
    });
}
