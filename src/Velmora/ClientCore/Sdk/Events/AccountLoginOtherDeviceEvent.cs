namespace Velmora.ClientCore.Sdk.Events;

/// <summary>Somebody has logged in with this account on another device.</summary>
public sealed class AccountLoginOtherDeviceEvent : Subject<AccountLoginOtherDeviceEvent>;
