namespace Velmora.ClientCore.Announcements.Events;

/// <summary>The server has answered with its copy of the saved game.</summary>
public sealed class ProfileFetchedEvent : Subject<ProfileFetchedEvent>;
