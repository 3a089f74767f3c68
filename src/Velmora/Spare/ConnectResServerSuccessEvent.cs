/*
 * Carries no data; that it is raised is the whole message.
 */
using Velmora.ClientCore.Announcements;

namespace Velmora.Spare;

public sealed class ConnectResServerSuccessEvent : Subject<ConnectResServerSuccessEvent>;
