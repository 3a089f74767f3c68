namespace Velmora.ClientCore.Announcements.Events;

/// <summary>A rewarded video was closed before its end.</summary>
public sealed class AdsCloseEvent : Subject<AdsCloseEvent>;
