using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Utilities;

namespace Velmora.Social.Sharing;

/// <summary>
/// Brings the player's rooms to friends. A desktop has no list of friends to send them to: the picture lies in a folder that opens, and the
/// words with the link are on the clipboard, ready for wherever he talks to them.
/// </summary>
public sealed partial class ShareBtnController
{
    /// <summary>The player still sees the notice when he comes back, and there may be something new to read in the middle.</summary>
    private const float BelowWindows = -400;

    private static readonly PerGame<ShareBtnController> Known = new(static () => new ShareBtnController());

    private Scenode? screen;
    private IReadOnlyList<Scenode> room = [];

    public static ShareBtnController Instance => Known.Value;

    /// <summary>Says what is to be photographed from now on.</summary>
    /// <param name="homeScreen">The screen with the room.</param>
    /// <param name="parts">What belongs to the room, and not to the buttons before it.</param>
    public void ShowRoom(Scenode homeScreen, params IReadOnlyList<Scenode> parts) => (screen, room) = (homeScreen, parts);

    /// <summary>Where a chapter's picture lies.</summary>
    public static string setShareImgFilePath(string chapterId)
    {
        _ = int.TryParse(chapterId, NumberStyles.Integer, CultureInfo.InvariantCulture, out int chapter);
        return ShareFolder.GetPath(string.Create(CultureInfo.InvariantCulture, $"house{chapter % 1000}"));
    }

    /// <summary>Takes a chapter's picture, unless there is one.</summary>
    public void ScreenShoot(string chapterId)
    {
        string path = setShareImgFilePath(chapterId);
        if (!ShareFolder.Has(path) && screen.IsAlive())
        {
            _ = ShareFolder.Save(path, RoomPhoto.Take(room));
        }
    }

    /// <summary>The rooms of another saved game aren't this player's to show.</summary>
    public static void ForgetRooms() => ShareFolder.Delete("house*");

    public void ScreenShootThenShare(string chapterId)
    {
        ScreenShoot(chapterId);
        _ = ShareToFriend(setShareImgFilePath(chapterId), "Share");
    }

    /// <summary>Invites a friend with the game's own card.</summary>
    /// <param name="returned">Called when the player comes back from where he has sent it.</param>
    public void Invite(Action returned)
    {
        ShareCards.Save();
        _ = ShareToFriend(ShareFolder.GetPath(ShareCards.Invitation), "Invite", returned);
    }

    private static async Task ShareToFriend(string path, string linkName, Action? returned = null)
    {
        await ShareFolder.WhenSaved(path);
        if (!File.Exists(path))
        {
            Log.Warning($"There is no picture '{path}' to share.");
            return;
        }

        var window = RunningGame.Current.Host.Window;
        window.Clipboard = $"{LocaleConfigManager.Instance.GetLocalizedString("&key.SystemShare_Social_Content:")}\n {CommonUtil.CombineUrl(linkName)}";
        GamePauseManager.Instance.GameLeadPause(returned);
        if (window.OpenAddress(ShareFolder.Location))
        {
            ToastManager.Instance.ShowMessage("&key.UI_SHARE_Ready", BelowWindows);
        }
        else
        {
            GamePauseManager.Instance.ForgetPause();
            TellPlace().Then(_ => returned?.Invoke());
        }
    }

    /// <summary>For who has nothing that shows folders.</summary>
    private static Showing TellPlace() => PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
    {
        title = "&key.UI_SHARE_Place_Title",
        message = LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_SHARE_Place", ShareFolder.Location),
        displayCloseBtn = false,
    });
}
