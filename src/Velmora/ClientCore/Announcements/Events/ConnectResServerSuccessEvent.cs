/*
 * Tells its handlers by its type alone; it holds no data.
 */
namespace Velmora.ClientCore.Announcements.Events;

public sealed class ConnectResServerSuccessEvent : Subject<ConnectResServerSuccessEvent>;
