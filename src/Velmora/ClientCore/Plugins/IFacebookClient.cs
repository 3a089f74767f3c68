namespace Velmora.ClientCore.Plugins;

/// <summary>What Facebook offers beyond the login. Answers may come on any thread: an error, empty when there is none, and the text.</summary>
public interface IFacebookClient
{
    bool IsLoggedIn { get; }

    void Get(string path, Action<string, string> answer);

    void Post(string path, IReadOnlyDictionary<string, string> form, Action<string, string> answer);

    /// <summary>Lets the player choose whom to write to.</summary>
    void AskFriends(string message, Action<string, string> answer);

    void Share(SharedLink link);
}
