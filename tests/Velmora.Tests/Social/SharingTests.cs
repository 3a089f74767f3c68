/*
 * Checks how pictures, invitations, links and gifts leave the game. Most tests click through a
 * WindowGame whose host window records the addresses it was asked to open and holds the clipboard,
 * so nothing is opened outside the test. Setting OpensAddresses to false plays a machine that
 * can't open them. The last tests call the helpers directly, to check the text of a form, the
 * blending of pixels and the files on disk.
 */
using Ostrel.Drawing;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.Social.Sharing;
using Velmora.Spare;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;
using Velmora.Tests.Events;

namespace Velmora.Tests.Social;

public sealed class SharingTests : IDisposable
{
    private readonly WindowGame game = new();

    public SharingTests() => Saves.Load();

    /// <summary>What lies in the folder that was opened for the player.</summary>
    private IEnumerable<string?> Pictures => Directory.GetFiles(Assert.Single(game.Game.Host.Window.OpenedAddresses)).Select(Path.GetFileName).Order();

    public void Dispose() => game.Dispose();

    /// <summary>The room's picture lies in a folder that opens, and what there is to say is on the clipboard.</summary>
    [Fact]
    public void AnInvitationIsReadyToBeSent()
    {
        // The invitation needs a room to take a picture of, so one is shown before the window
        // opens.
        ShareBtnController.Instance.ShowRoom(UiRoot.Instance.mRoot);
        PopWindowBuilder.Pop(PopName.GameInvitePanel);
        game.Game.Run(.5);
        game.Click(PopName.GameInvitePanel, "Btninvite");
        var window = game.Game.Host.Window;
        Assert.Equal(["invite_share.png", "waterprint_logo.png"], Pictures);
        Assert.Contains("velmora://", window.Clipboard, StringComparison.Ordinal);
        Assert.Empty(game.Game.Host.Errors);
    }

    [Fact]
    public void WhoCantOpenAFolderIsToldWhereItIs()
    {
        LocaleConfigManager.Instance.InitLocaleConfig();
        game.Game.Host.Window.OpensAddresses = false;
        PopWindowBuilder.Pop(PopName.GameInvitePanel);
        game.Game.Run(.5);
        game.Click(PopName.GameInvitePanel, "Btninvite");
        game.Game.Run(.5);
        // Only the folder of this path is used; the number of the picture doesn't matter.
        string folder = Path.GetDirectoryName(ShareBtnController.setShareImgFilePath("1"))!;
        Assert.Contains(folder, UIManager.Instance.GetUIWindow<UIWindow>(nameof(PopName.CommonDialogPanel))!.Node.Get<Label>("BaseBoard/Message").Text, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("BtnFB", "https://community.velmora.example/")]
    [InlineData("BtnInstagram", "https://www.instagram.com/velmora.example")]
    [InlineData("BtnITwitter", "https://twitter.com/velmora_example")]
    public void APageThatCantBeOpenedLeavesItsAddressAndSaysSo(string row, string address)
    {
        var window = game.Game.Host.Window;
        PopWindowBuilder.Pop(PopName.GameSettingPanel);
        game.Game.Run(.5);
        game.Click(PopName.GameSettingPanel, "ToggleGroup/CommunityToggle");
        game.Click(PopName.GameSettingPanel, $"Community/Pages/{row}/Visit");
        // While the page can be opened, the clipboard stays untouched. Assert.Single also shows
        // that one click opens one address.
        Assert.Equal((address, ""), (Assert.Single(window.OpenedAddresses), window.Clipboard));

        // The same button is pressed again with opening switched off: now the address must be
        // copied and a toast must say so.
        window.OpensAddresses = false;
        game.Click(PopName.GameSettingPanel, $"Community/Pages/{row}/Visit");
        Assert.Equal(address, window.Clipboard);
        Assert.True(ToastManager.Instance.Node.Find("TipMessage").IsActive);
    }

    [Fact]
    public void WhoHasFinishedARoomCanShowIt()
    {
        var reports = new LedgerBI();
        TessalyCommon.Instance.SetInstances(reports);
        ShareBtnController.Instance.ShowRoom(UiRoot.Instance.mRoot);
        PopWindowBuilder.Pop(PopName.GameRoomFinishPanel, 1001);
        game.Game.Run(4);
        game.Click(PopName.GameRoomFinishPanel, "content1/BtnShare");
        // The window was opened for room 1001 and the picture is number 1, so the file is named by
        // the number within the house.
        Assert.Equal(["house1.png"], Pictures);
        Assert.Equal(["1004", "reward"], reports.Positions[^1].m_Params!);
    }

    [Fact]
    public void GiftsForFriendsAreWrittenAsOneForm()
    {
        // The gift sets neither info nor status; they are written all the same, as an empty text
        // and false.
        MsgInfo gift = new(7, "coin", "Ada", "Bo", 50);
        Assert.Equal("""[{"id":7,"type":"coin","from":"Ada","to":"Bo","coin":50,"info":"","status":false}]""", MsgInfoManager.sendGift([gift])["msgs"]);
        // Still empty after sendGift, which writes the list it is given and doesn't add it to
        // msgInfos.
        Assert.Equal("[]", MsgInfoManager.Instance.getMsgIds());
        MsgInfoManager.Instance.msgInfos.AddRange([gift, gift with { id = 8 }]);
        Assert.Equal("[7,8]", MsgInfoManager.Instance.getMsgIds());
    }

    [Fact]
    public void ALogoIsMadeSmallerAndShinesThrough()
    {
        Page room = new(3, 3, [.. Enumerable.Repeat<byte[]>([100, 0, 0, 255], 9).SelectMany(static pixel => pixel)]);
        // Transparent and white pixels alternate, eight pairs for 16 pixels, so shrinking the logo
        // to a single pixel gives white at half strength.
        Page logo = new(4, 4, [.. Enumerable.Repeat<byte[]>([0, 0, 0, 0, 255, 255, 255, 255], 8).SelectMany(static pixels => pixels)]);
        ShareBtnController.AddWatermark(room, ShareBtnController.ScaleTexture(logo, 1, 1), 1, 0);
        // The last 12 bytes are the last row of three pixels, and y 0 means that row.
        // Half-strength white over its middle pixel turns 100 into 178 and 0 into 128, while the
        // neighbours and the opacity of 255 stay.
        Assert.Equal([100, 0, 0, 255, 178, 128, 128, 255, 100, 0, 0, 255], room.Pixels[^12..]);
        // Bytes 16 to 19 are the pixel in the centre, just above the logo, which must not change.
        Assert.Equal([100, 0, 0, 255], room.Pixels[16..20]);
    }

    /// <summary>A room keeps its first picture.</summary>
    [Fact]
    public void AFinishedRoomIsPhotographedOnce()
    {
        ShareBtnController.Instance.ShowRoom(UiRoot.Instance.mRoot);
        ShareBtnController.Instance.ScreenShootThenShare("1003");
        string path = ShareBtnController.setShareImgFilePath("3");
        Assert.True(File.Exists(path));
        // The text serves as a mark: a second photograph would overwrite it, so finding it again
        // proves that the file was left alone.
        File.WriteAllText(path, "first");
        ShareBtnController.Instance.ScreenShootThenShare("1003");
        Assert.Equal("first", File.ReadAllText(path));

        // Who plays here next has other rooms.
        StorageManager.Instance.ClearAll();
        Assert.False(File.Exists(path));
    }
}
