using Ostrel.Resources;
using Ostrel.Timing;
using Ostrel.Windowless;
using Velmora.AppShell.Services;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.Levels;
using Velmora.StartUp;
using Velmora.Tests.ClientCore.Storage;
using Velmora.Tests.Server;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Events;

/// <summary>The rules of the player's fortune on a windowless host, with a server that has timed activities.</summary>
internal sealed class EventGame : IDisposable
{
    public EventGame()
    {
        Server = new HouseServer(Game.Host);
        Server.Answer<CGetActivities, SGetActivities>(_ =>
        {
            var reply = new SGetActivities();
            reply.Activities.AddRange(Activities);
            return (ErrorCode.Success, reply);
        });
        Begin();
    }

    public WindowlessGame Game { get; } = new(ContentLocation.Find());

    public HouseServer Server { get; }

    public List<Activity> Activities { get; } = [];

    public LedgerBI Ledger { get; } = new();

    public static MUserInfoManager Wallet => MUserInfoManager.Instance;

    public static Activity CreateActivity(EActivityType type, string id, TimeSpan start, TimeSpan length, string config)
    {
        ulong begin = (ulong)((Clock.UtcNow - DateTime.UnixEpoch) + start).TotalMilliseconds;
        return new Activity
        {
            ActivityId = id,
            ActivityType = type.ToString(),
            StartTime = begin,
            EndTime = begin + (ulong)length.TotalMilliseconds,
            Config = $$"""{"activityconfig":[{{config}}]}""",
        };
    }

    /// <summary>The player's next level, from its beginning to its end.</summary>
    /// <param name="result">Null when the game is killed in the middle.</param>
    public static PlayedLevel PlayLevel(LevelResult? result)
    {
        var level = PlayedLevel.GetNext();
        LevelNews.Instance.Begin(level);
        LevelNews.Instance.Play(level);
        if (result is { } end)
        {
            LevelNews.Instance.End(level, end);
        }

        return level;
    }

    /// <summary>Time passes while the game is closed or open; the next second of play then counts it.</summary>
    public void Pass(TimeSpan time)
    {
        Game.Host.Clock.Advance(time);
        Game.Run(1.1);
    }

    /// <summary>Ends the game and starts it anew, as the player does in the evening; or kills it.</summary>
    /// <param name="isElsewhere">Whether that is on another machine, which gets his saved game from the server.</param>
    public void Restart(bool isElsewhere = false)
    {
        Game.Restart();
        Begin(isElsewhere);
    }

    public void Fetch()
    {
        bool isOver = false;
        ActivityRequest.Instance.RequestActivityInfosFromServer(() => isOver = true);
        Game.RunUntil(() => isOver);

        // What the answer has changed is saved in the next frame.
        Game.Frame();
    }

    public void Dispose()
    {
        Server.Dispose();
        Game.Dispose();
    }

    private void Begin(bool isElsewhere = false)
    {
        Server.Connect();
        _ = isElsewhere ? Saves.Move() : Saves.Load();
        VelmoraGame.Prepare();
        TessalyCommon.Instance.SetInstances(Ledger);
        _ = MLifeManager.Instance;
    }
}
