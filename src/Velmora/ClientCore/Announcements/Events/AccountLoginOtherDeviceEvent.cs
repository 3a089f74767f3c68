namespace Velmora.ClientCore.Announcements.Events;

/// <summary>Somebody has logged in with this account on another device.</summary>
public sealed class AccountLoginOtherDeviceEvent : Subject<AccountLoginOtherDeviceEvent>;
