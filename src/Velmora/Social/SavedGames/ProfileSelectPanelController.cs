/*
 * Settles a conflict between two saved games. Show reads this device's storage and the server's
 * JSON into summaries and fills a side of the window with each; a server copy that can't be read
 * leaves its side unfilled. Both buttons lead to Choose, which closes the window, reports the
 * choice and hands it to StorageManager. If StorageManager answers false,
 * LoginOtherDevicePanelController tells the player. Leaving the game is forbidden from Initialize
 * until OnDismiss.
 */
using System.Globalization;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;

namespace Velmora.Social.SavedGames;

/// <summary>Shows the server's copy of the saved game beside the one of this device. The player keeps one of them; there is no other way out.</summary>
public sealed class ProfileSelectPanelController : PopWindow<ProfileConflictEvent>
{
    /// <summary>
    /// Only returns true and closes nothing, so in this class the window is closed by Choose alone.
    /// </summary>
    public override bool OnBack() => true;

    protected override void Initialize()
    {
        BackEventManager.ForbidExit(this);
        Node.Get<Button>("BgImage0/GreenImage").Clicked.Add(() => Choose(useServer: true));
        Node.Get<Button>("BgImage1/GreenImage").Clicked.Add(() => Choose(useServer: false));
    }

    protected override void Show()
    {
        // The device's own storage must be readable: a null summary would throw at own.Level.
        var own = GameSummary.TryRead(StorageManager.Instance.ToJson())!;
        Fill("BgImage1", own, Format("&key.UI_CHOOSE_PROFILE_LOCAL_Level", own.Level), "&key.UI_CHOOSE_PROFILE_LOCAL_Chapter");

        string json = Data.ServerProfile?.Json ?? "";
        if (GameSummary.TryRead(json) is { } other)
        {
            Fill("BgImage0", other, string.Create(CultureInfo.CurrentCulture, $"level {other.Level}"), "&key.UI_CHOOSE_PROFILE_SERVER_Chapter");
        }

        Report(TessalyPos.ChooseArchivePop, json);
    }

    /// <summary>
    /// Must name the same owner as ForbidExit in Initialize, or the ban would outlast the window.
    /// </summary>
    protected override void OnDismiss() => BackEventManager.AllowExit(this);

    private static string Format(string key, int number) =>
        LocaleConfigManager.Instance.GetLocalizedStringWithFormat(key, number.ToString(CultureInfo.CurrentCulture));

    private static void Report(TessalyPos pos, string detail) =>
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = [detail] });

    /// <summary>
    /// The chapter shown is the one after those counted in the save, but no higher than the number
    /// of rows with a story. With 20 such rows, 4 chapters show as 5, and 20 still show as 20.
    /// </summary>
    private void Fill(string side, GameSummary game, string level, string chapterKey)
    {
        var texts = Node.Find(side);
        var time = TimeZoneInfo.ConvertTimeFromUtc(game.PlayedAt, Clock.TimeZone);

        // The last row has no story: it only says that more rooms will come.
        int chapter = Math.Min(game.Chapters + 1, TableManager.Instance.GetTable<TableMainTask>().Count(static row => row.Task_Get_Dialogue != 0));
        texts.Get<Label>("TimeText").Text = time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        texts.Get<Label>("cash/999").Text = game.Cash.ToString("N0", CultureInfo.CurrentCulture);
        texts.Get<Label>("coins/999").Text = game.Coins.ToString("N0", CultureInfo.CurrentCulture);
        texts.Get<Label>("level").Text = level;
        texts.Get<Label>("chapter1").Text = Format(chapterKey, chapter);
    }

    /// <summary>The window goes first: what follows may open others, or begin the game anew.</summary>
    private void Choose(bool useServer)
    {
        // Held in a local before the window closes, so the steps below don't need the window's
        // data any more.
        var profile = Data.ServerProfile;
        CloseWith(useServer);
        // Without a server profile there is nothing to resolve: the click just closes the window,
        // and no choice is reported.
        if (profile != null)
        {
            Report(TessalyPos.ArchiveChoosed, useServer ? "server" : "local");
            if (!StorageManager.Instance.ResolveProfileConfict(profile, useServer))
            {
                LoginOtherDevicePanelController.Open();
            }
        }
    }
}
