using System.Globalization;
using Ostrel.Scenes;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;
using Velmora.Events.Levels;

namespace Velmora.Analytics;

/// <summary>
/// The rules in the table of reports. A text stands for itself. "$0" is the first detail that the caller gives, and an empty text when he gives none;
/// the other words with a "$" are what the game knows by itself.
/// </summary>
internal static class ReportWords
{
    private const string Is = " is ";
    private const string IsNot = " is not ";

    /// <summary>Where everybody begins.</summary>
    private const int FirstRoom = 1004;

    private static string Level => Write(TessalyCommon.GetPlayedLevel());

    private static bool IsChallenge => GameTreasureMgr.Instance.IsTreasureMode;

    public static string Fill(string rule, TessalyPosData pos) => rule switch
    {
        "$0" => GetDetail(pos, 0),
        "$1" => GetDetail(pos, 1),
        "$2" => GetDetail(pos, 2),
        "$switch" => GetDetail(pos, 0) == bool.TrueString ? "on" : "off",
        "$level" => Level,
        "$wonLevel" => Write(GetWonLevel()),
        "$playerLevel" => Write(MUserInfoManager.Instance.GetLevel()),
        "$challenge" => IsChallenge ? "rnd_challenge" : "",
        "$room" => Write(GetRoomID()),
        "$doneRoom" => GetDetail(pos, 0) is { Length: > 0 } done ? done : Write(GetRoomID()),
        "$nextRoom" => Write(GetRoomID() is var room and not 0 ? room : FirstRoom),
        "$day" => Write(LocalDataBaseMamager.Instance.GetNowTimeDayIndex(out _) + 1),
        "$place" => SceneLoader.Active.Name == TessalyCommonConst.LobbySceneName ? "lobby" : "level",
        _ => rule,
    };

    /// <summary>Whole seconds; 0 for what is no time.</summary>
    public static ulong FillTime(string rule, TessalyPosData pos) =>
        double.TryParse(Fill(rule, pos), CultureInfo.InvariantCulture, out double seconds) && seconds > 0 ? (ulong)seconds : 0;

    /// <summary>Whether a rule such as "$0 is settings" or "$0 is not settings" holds; "always" does, and none doesn't.</summary>
    public static bool Holds(string rule, TessalyPosData pos)
    {
        if (rule.Split(IsNot) is [var word, var other])
        {
            return Fill(word, pos) != other;
        }

        return rule.Split(Is) is [var first, var second] ? Fill(first, pos) == second : rule == "always";
    }

    /// <summary>The room that the player is furnishing; 0 before his first one, when the tables may not be there either.</summary>
    public static int GetRoomID() => LocalDataBaseMamager.Instance.GetNowMainTaskID() is var chapter and not 0 ? Global.GetRoomIdFromChapterID(chapter) : 0;

    /// <summary>By the time of the report the player has been led on to the next one.</summary>
    private static int GetWonLevel() => GameTreasureMgr.Instance is { IsTreasureMode: true } challenge
        ? challenge.getLevel(challenge.GetTreasureLevel() - 1)
        : MUserInfoManager.Instance.GetLevel() - 1;

    private static string GetDetail(TessalyPosData pos, int index) =>
        Convert.ToString(pos.m_Params?.ElementAtOrDefault(index), CultureInfo.InvariantCulture) ?? "";

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
}
