/*
 * Gathers the figures of one attempt in a single message and hands it over when the attempt has an
 * outcome. Begin writes what is known at the start and hooks up the blast counter, NoteProgress
 * overwrites the goal results as play goes on, and SendGameEvent adds the outcome and unhooks the
 * counter. Values are read from SessionInfo.current and LevelHelper.Instance at the moment of the
 * call, so both must still belong to this attempt.
 */
using Velmora.AppShell.Services;
using Velmora.Board.Play;
using Velmora.ClientCore.Machine;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Session;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Level.Rules;

/// <summary>What is reported about an attempt at a level.</summary>
public sealed class LevelRecord
{
    private readonly BiEventDecoration report = new() { MatchLevel = new BiEventDecoration.Types.MatchLevel() };

    public BiEventDecoration.Types.MatchLevel MatchLevel => report.MatchLevel;

    public void Begin(LevelRule rule)
    {
        MatchLevel.LevelId = (uint)SessionInfo.current.level;
        MatchLevel.LevelMove = (uint)rule.TotalMoves;
        MatchLevel.EnterTime = (uint)SessionInfo.current.played.Attempt;
        // A restart after a dead board outranks a retry: with IsLevelRestart set and a retryCount
        // of 2 this is DEADLOCK, without it RETRY, and with a count of 0 ENTER.
        MatchLevel.EnterMode = RestartConfig.Instance.IsLevelRestart ? "DEADLOCK" : LevelHelper.Instance.retryCount != 0 ? "RETRY" : "ENTER";
        MatchLevel.LevelStartTime = DeviceHelper.CurrentTimeMillis();
        MatchLevel.WinStreakBoost = (uint)WinStreekMgr.Instance.lastStreakLevel;
        var goals = SessionInfo.current.GetGoals();
        // The message has four fixed places: two goals give two texts and two empty ones, and a
        // fifth goal would be left out.
        string[] targets = [.. Enumerable.Range(0, 4).Select(i => i < goals.Count ? goals[i].GetInfo() : "")];
        (MatchLevel.LevelTarget1, MatchLevel.LevelTarget2, MatchLevel.LevelTarget3, MatchLevel.LevelTarget4) =
            (targets[0], targets[1], targets[2], targets[3]);
        // Fills in the results at once, so an attempt that is left before its first move has them
        // too.
        NoteProgress(rule.UsedMoves);
        Project.onBlast.Add(CountBlast);
    }

    /// <summary>Called after each move.</summary>
    public void NoteProgress(int usedMoves)
    {
        var goals = SessionInfo.current.GetGoals();
        string[] results = [.. Enumerable.Range(0, 4).Select(i => i < goals.Count ? goals[i].GetProgressInfo(usedMoves) : "")];
        (MatchLevel.Target1Result, MatchLevel.Target2Result, MatchLevel.Target3Result, MatchLevel.Target4Result) =
            (results[0], results[1], results[2], results[3]);
    }

    /// <summary>A group has become a special piece.</summary>
    public void CountMade(string special)
    {
        // Names other than these leave the counts as they are.
        switch (special)
        {
            case "HorVGrayBomb":
                MatchLevel.MatchRocket++;
                break;
            case "GrayBomb":
                MatchLevel.MatchBomb++;
                break;
            case "DiscoBomb":
                MatchLevel.MatchDisco++;
                break;
        }
    }

    /// <summary>A booster brings a special piece.</summary>
    public void CountBrought(string special)
    {
        switch (special)
        {
            case "HorVGrayBomb":
                MatchLevel.BoostRocket++;
                break;
            case "GrayBomb":
                MatchLevel.BoostBomb++;
                break;
            case "DiscoBomb":
                MatchLevel.BootsDisco++;
                break;
        }
    }

    /// <summary>Sends it.</summary>
    public void SendGameEvent(string result)
    {
        MatchLevel.LevelResult = result;
        MatchLevel.LevelEndTime = DeviceHelper.CurrentTimeMillis();
        MatchLevel.IsChallenge = SessionInfo.current.played.IsChallenge;
        // LevelHelper.Reset sets this count to 0, so the report has to go out before it.
        MatchLevel.InvalidMatch = LevelHelper.Instance.invalidMatchStep;
        MatchLevel.IsOneTimeEvent = OneTimePassMgr.Instance.isActiveStart();
        TessalyCommon.Instance.m_BI.MatchLevel_BI(report);
        Project.onBlast.Remove(CountBlast);
    }

    private void CountBlast() => MatchLevel.TotalBoostEffect++;
}
