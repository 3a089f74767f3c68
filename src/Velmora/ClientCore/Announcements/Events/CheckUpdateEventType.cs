/*
 * Names a check's phase; a new CheckUpdateEvent stands at the first.
 */
namespace Velmora.ClientCore.Announcements.Events;

public enum CheckUpdateEventType
{
    CHECK_UPDATE_EVENT_TYPE_START,
    CHECK_UPDATE_EVENT_TYPE_FINISH,
    CHECK_UPDATE_EVENT_TYPE_FAILURE,
}
