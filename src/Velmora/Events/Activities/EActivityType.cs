namespace Velmora.Events.Activities;

/// <summary>The kinds of timed activities, by the names that the server sends.</summary>
public enum EActivityType
{
    NONE,
    OPS_EVENT_TYPE_GAME_FEATURE,
    OPS_EVENT_TYPE_COLLECTION,
    OPS_EVENT_TYPE_CHALLENGE,
    OPS_EVENT_TYPE_INSTAL,
    OPS_EVENT_TYPE_RETENTION,
    OPS_EVENT_TYPE_SALE,
    OPS_EVENT_TYPE_POLL,
    OPS_EVENT_TYPE_RECALL,
    OPS_EVENT_TYPE_WIN_STREAK,
    OPS_EVENT_TYPE_ONE_TIME_PASS,
    OPS_EVENT_TYPE_PIGGY_BANK,
    OPS_EVENT_TYPE_ENDLESS,
}
