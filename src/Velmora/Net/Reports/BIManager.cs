using Google.Protobuf;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Net.Reports;

/// <summary>
/// Brings the game's reports to the server: each at once, or, while that can't be reached, all later and in their order, also after a restart.
/// Nobody waits for an answer: what gets lost on the way stays lost.
/// </summary>
public sealed class BIManager : Manager<BIManager>, IEveryFrame, IAwayNotice
{
    private const int BATCH_SIZE = 16;
    private const int MAX_QUEUE_SIZE = 4096;
    private const string LOCAL_BI_LOG_KEY = "local_bi";
    private const float LOCAL_BACKUP_INTERVAL = 2;
    private const float SESSION_CHECK_INTERVAL = 30;

    private readonly Queue<BiEvent> eventQueue = [];
    private readonly SessionState sessionState = new();
    private readonly ReportContext context = new();
    private bool eventQueueDirty;
    private float sessionTimer;
    private float localBackupTimer;

    /// <summary>A copy of the queue that is being written for the disk; null as soon as it is out of date.</summary>
    private Task<string>? copy;

    private static IGameServer Server => SdkContext.Current.Server;

    private static bool IsServerThere => Server.Inited && Server.HasNetwork;

    /// <summary>Sends a report. The caller may use the message for something else afterwards.</summary>
    public void SendEvent(IMessage message)
    {
        var report = new BiEvent { Common = getCommon(), PayloadType = message.GetType().Name, Payload = message.ToByteString() };
        if (IsServerThere)
        {
            Upload(new CSendEvents { BiEvents = { report } });
            return;
        }

        eventQueue.Enqueue(report);
        if (eventQueue.Count > MAX_QUEUE_SIZE)
        {
            eventQueue.Dequeue();
        }

        eventQueueDirty = true;
        DebugUtil.Log("local bi size = {0}", eventQueue.Count);
    }

    /// <summary>Sends one of the reports that are no business of the game: sessions, steps of a purchase, errors.</summary>
    public void SendCommonEvent(IMessage message) => SendEvent(message switch
    {
        BiEventCommon.Types.SessionEvent session => new BiEventCommon { SessionEvent = session },
        BiEventCommon.Types.IapDetail purchase => new BiEventCommon { IapDetail = purchase },
        BiEventCommon.Types.AdEvent ad => new BiEventCommon { AdEvent = ad },
        BiEventCommon.Types.ErrorEvent error => new BiEventCommon { ErrorEvent = error },
        _ => throw new ArgumentException($"{message.GetType().Name} goes to {nameof(SendEvent)}.", nameof(message)),
    });

    /// <summary>Who reports, from what machine, and when.</summary>
    public BiEvent.Types.Common getCommon() => context.Create();

    public void EveryFrame()
    {
        sessionTimer += Clock.Step;
        if (sessionTimer >= SESSION_CHECK_INTERVAL)
        {
            sessionTimer = 0;
            sessionState.Tick();
        }

        localBackupTimer += Clock.Step;
        if (localBackupTimer > LOCAL_BACKUP_INTERVAL)
        {
            localBackupTimer = 0;
            SaveToLocal();
        }

        if (eventQueue.Count > 0 && IsServerThere)
        {
            UploadOldest();
        }
    }

    /// <summary>Also called when the window is being closed.</summary>
    public void OnAway(bool isAway)
    {
        if (isAway && eventQueue.Count > 0 && (eventQueueDirty || copy != null))
        {
            (copy, eventQueueDirty) = (null, false);
            PreferenceStore.Set(LOCAL_BI_LOG_KEY, Write([.. eventQueue]));
        }
    }

    /// <summary>Reports that came before wait in front of the stored ones.</summary>
    protected override void OnStart()
    {
        LoadFromLocal();
        sessionState.Load();
        sessionState.Tick();
    }

    private static void Upload(CSendEvents reports)
    {
        reports.SentAt = DeviceHelper.CurrentTimeMillis();
        Server.Send<SSendEvents>(reports);
    }

    private static string Write(BiEvent[] reports) => Convert.ToBase64String(new CSendEvents { BiEvents = { reports } }.ToByteArray());

    private void UploadOldest()
    {
        var batch = new CSendEvents();
        while (batch.BiEvents.Count < BATCH_SIZE && eventQueue.TryDequeue(out var report))
        {
            batch.BiEvents.Add(report);
        }

        (copy, eventQueueDirty) = (null, true);
        if (eventQueue.Count == 0)
        {
            // Not later: a game that is killed before would send them again.
            SaveToLocal();
        }

        Upload(batch);
        DebugUtil.Log("local bi size = {0}", eventQueue.Count);
    }

    private void SaveToLocal()
    {
        if (eventQueue.Count == 0)
        {
            PreferenceStore.Delete(LOCAL_BI_LOG_KEY);
        }
        else if (eventQueueDirty && copy == null)
        {
            StartRoutine(Store([.. eventQueue]));
        }
    }

    /// <summary>A full queue takes longer than a frame, so another thread writes it.</summary>
    private IEnumerator<Wait> Store(BiEvent[] reports)
    {
        eventQueueDirty = false;
        var own = copy = RunningGame.Current.Host.Work(() => Write(reports));
        yield return Wait.For(own);
        if (copy == own)
        {
            copy = null;
            PreferenceStore.Set(LOCAL_BI_LOG_KEY, own.Result);
        }
    }

    private void LoadFromLocal()
    {
        try
        {
            foreach (var report in CSendEvents.Parser.ParseFrom(Convert.FromBase64String(PreferenceStore.GetText(LOCAL_BI_LOG_KEY))).BiEvents)
            {
                eventQueue.Enqueue(report);
            }
        }
        catch (Exception error) when (error is FormatException or InvalidProtocolBufferException)
        {
            Log.Warning($"The stored reports can't be read and are given up: {error.Message}");
            PreferenceStore.Delete(LOCAL_BI_LOG_KEY);
        }
    }
}
