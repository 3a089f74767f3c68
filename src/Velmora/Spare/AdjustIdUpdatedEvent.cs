/*
 * Adds no members of its own; the type alone tells this announcement apart.
 */
using Velmora.ClientCore.Announcements;

namespace Velmora.Spare;

public sealed class AdjustIdUpdatedEvent : Subject<AdjustIdUpdatedEvent>;
