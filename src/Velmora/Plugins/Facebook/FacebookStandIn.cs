using Ostrel.Hosting;
using Ostrel.Timing;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Net.Calls;
using Velmora.Protocol;

namespace Velmora.Plugins.Facebook;

/// <summary>
/// Takes the place of Facebook's own software on machines that have none. It knows one user: the one that the settings name, else the one who is
/// connected, else one for each machine. So two machines whose settings have the same name share an account.
/// </summary>
public sealed class FacebookStandIn : IFacebookLoginClient
{
    private const int DaysOfToken = 60;

    public bool IsInitialized { get; private set; }

    public bool IsLoggedIn => CurrentToken != null;

    public FacebookToken? CurrentToken { get; private set; }

    public string AppId => "stand-in";

    private static TestServiceMood Mood => ConfigurationController.Instance.TestFacebook;

    private static string Name
    {
        get
        {
            // Not the id in the saved game: that may have come from another computer, and goes when the player disconnects.
            string device = RunningGame.Current.Host.Device.UniqueId;
            return ConfigurationController.Instance.FacebookUser is { Length: > 0 } known ? known
                : StorageManager.Instance.TryGetStorage<StorageCommon>() is { FacebookName: { Length: > 0 } connected } ? connected
                : "Player " + device[..Math.Min(device.Length, 8)];
        }
    }

    /// <summary>It has no windows that could cover the game.</summary>
    public void Initialize(Action over, Action<bool> gameShown)
    {
        IsInitialized = true;
        over();
    }

    public void ActivateApp()
    {
    }

    public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookAnswer> over) => Answer(over, () =>
    {
        string name = Name, token = StandInFacebook.CreateToken(name, APIManager.Instance.Secret);
        string[] granted = [.. (CurrentToken?.Permissions ?? []).Union(permissions)];
        CurrentToken = new FacebookToken(token, StandInFacebook.GetId(name), granted, Clock.UtcNow.AddDays(DaysOfToken));
        return new FacebookAnswer();
    });

    public void LogInWithPublishPermissions(IReadOnlyList<string> permissions, Action<FacebookAnswer> over) => LogInWithReadPermissions(permissions, over);

    public void LogOut() => CurrentToken = null;

    public void Get(string path, Action<FacebookAnswer> over) => Answer(over, static () => new FacebookAnswer
    {
        Reply = new Dictionary<string, object?> { ["name"] = Name, ["id"] = StandInFacebook.GetId(Name) },
    });

    /// <summary>As with the real one, the answer comes later.</summary>
    private static void Answer(Action<FacebookAnswer> over, Func<FacebookAnswer> succeed)
    {
        if (Mood != TestServiceMood.Silent)
        {
            RunningGame.Current.Post(() => over(Mood switch
            {
                TestServiceMood.Fails => new FacebookAnswer("The stand-in for Facebook was told to fail."),
                TestServiceMood.Cancelled => new FacebookAnswer { IsCancelled = true },
                _ => succeed(),
            }));
        }
    }
}
