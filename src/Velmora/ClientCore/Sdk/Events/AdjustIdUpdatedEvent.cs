/*
 * Declares an event that takes all its behaviour from Subject.
 */
namespace Velmora.ClientCore.Sdk.Events;

public sealed class AdjustIdUpdatedEvent : Subject<AdjustIdUpdatedEvent>;
