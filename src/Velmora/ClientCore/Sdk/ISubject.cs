namespace Velmora.ClientCore.Sdk;

public interface ISubject
{
    /// <summary>Delivers this event to its handlers.</summary>
    void Trigger();
}
