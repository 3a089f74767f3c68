namespace Velmora.Plugins.Facebook;

/// <summary>What the game needs of Facebook's own software. It answers on the game's thread.</summary>
public interface IFacebookLoginClient
{
    bool IsInitialized { get; }

    bool IsLoggedIn { get; }

    /// <summary>It can be one of an earlier run.</summary>
    FacebookToken? CurrentToken { get; }

    string AppId { get; }

    /// <param name="over">Called when it has started or failed to.</param>
    /// <param name="gameShown">Called with false when a window of Facebook covers the game, and with true when it is gone.</param>
    void Initialize(Action over, Action<bool> gameShown);

    /// <summary>Tells Facebook that the game is being played.</summary>
    void ActivateApp();

    void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookAnswer> over);

    void LogInWithPublishPermissions(IReadOnlyList<string> permissions, Action<FacebookAnswer> over);

    void LogOut();

    void Get(string path, Action<FacebookAnswer> over);
}
