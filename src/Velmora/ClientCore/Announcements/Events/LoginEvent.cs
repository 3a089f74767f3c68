/*
 * Brings no data along, so handlers must find details elsewhere.
 */
namespace Velmora.ClientCore.Announcements.Events;

public sealed class LoginEvent : Subject<LoginEvent>;
