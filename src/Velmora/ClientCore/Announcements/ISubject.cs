namespace Velmora.ClientCore.Announcements;

public interface ISubject
{
    /// <summary>Delivers this event to its handlers.</summary>
    void Trigger();
}
