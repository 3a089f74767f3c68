namespace Velmora.Plugins.Messages;

/// <summary>What the game needs of Firebase's own software. It answers on the game's thread.</summary>
public interface IFirebaseClient
{
    /// <param name="over">Gets 0 when the machine has all that it needs.</param>
    void CheckDependencies(Action<int> over);

    /// <param name="tokenReceived">Called with the name under which messages reach this installation.</param>
    /// <param name="messageReceived">Called with the sender of each message.</param>
    /// <param name="linkReceived">Called with each link through which the player comes, even if he had to install the game first.</param>
    void Subscribe(Action<string> tokenReceived, Action<string> messageReceived, Action<Uri> linkReceived);
}
