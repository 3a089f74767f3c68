/*
 * Has no fields, so handlers get no reason for it.
 */
namespace Velmora.ClientCore.Announcements.Events;

public sealed class AdsLoadFailEvent : Subject<AdsLoadFailEvent>;
