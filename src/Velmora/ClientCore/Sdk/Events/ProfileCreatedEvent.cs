namespace Velmora.ClientCore.Sdk.Events;

/// <summary>The server has taken its first copy of the saved game.</summary>
public sealed class ProfileCreatedEvent : Subject<ProfileCreatedEvent>;
