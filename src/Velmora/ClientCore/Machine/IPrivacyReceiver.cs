namespace Velmora.ClientCore.Machine;

/// <summary>A scene component that has asked for the player's consent.</summary>
public interface IPrivacyReceiver
{
    void OnPrivacyAccepted(string text);

    void OnPrivacyRefused(string text);
}
