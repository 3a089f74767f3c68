/*
 * Numbers the kinds in a row from 0 to 12, independently of OpsEventAction: 3 is Install here but
 * ViewReward there, and as plain ints they are easily swapped.
 */
namespace Velmora.AppShell.Positions;

/// <summary>The kinds of live events, as the analytics number them.</summary>
public static class OpsEventType
{
    public const int GameFeature = 0;
    public const int Tcollection = 1;
    public const int Challenge = 2;
    public const int Install = 3;
    public const int Retention = 4;
    public const int Sale = 5;
    public const int Poll = 6;
    public const int Recall = 7;
    public const int Endless = 8;
    public const int Announcement = 9;
    public const int WinStreak = 10;
    public const int OneTimePass = 11;
    public const int PiggyBank = 12;
}
