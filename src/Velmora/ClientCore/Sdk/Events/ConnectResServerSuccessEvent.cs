/*
 * Sets this event apart by type alone; Subject does the rest.
 */
namespace Velmora.ClientCore.Sdk.Events;

public sealed class ConnectResServerSuccessEvent : Subject<ConnectResServerSuccessEvent>;
