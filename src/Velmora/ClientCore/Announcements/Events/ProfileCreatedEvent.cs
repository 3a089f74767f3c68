namespace Velmora.ClientCore.Announcements.Events;

/// <summary>The server has taken its first copy of the saved game.</summary>
public sealed class ProfileCreatedEvent : Subject<ProfileCreatedEvent>;
