/*
 * Carries no data; handlers learn only that it was fired.
 */
namespace Velmora.ClientCore.Announcements.Events;

public sealed class AdjustIdUpdatedEvent : Subject<AdjustIdUpdatedEvent>;
