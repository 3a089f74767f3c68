using Velmora.AppShell.Windows;
using Velmora.Social.Sharing;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Social;

public sealed class SharingTests : IDisposable
{
    private readonly WindowGame game = new();

    public SharingTests() => Saves.Load();

    public void Dispose() => game.Dispose();

    /// <summary>The room's picture lies in a folder that opens, and what there is to say is on the clipboard.</summary>
    [Fact]
    public void AnInvitationIsReadyToBeSent()
    {
        ShareBtnController.Instance.ShowRoom(UiRoot.Instance.mRoot);
        PopWindowBuilder.Pop(PopName.GameInvitePanel);
        game.Game.Run(.5);
        game.Click(PopName.GameInvitePanel, "Btninvite");
        var window = game.Game.Host.Window;
        string folder = Assert.Single(window.OpenedAddresses);
        Assert.Equal("invite_share.png", Path.GetFileName(Assert.Single(Directory.GetFiles(folder))));
        Assert.Contains("velmora://", window.Clipboard, StringComparison.Ordinal);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>A room keeps its first picture.</summary>
    [Fact]
    public void AFinishedRoomIsPhotographedOnce()
    {
        ShareBtnController.Instance.ShowRoom(UiRoot.Instance.mRoot);
        ShareBtnController.Instance.ScreenShootThenShare("1003");
        string path = ShareBtnController.setShareImgFilePath("3");
        Assert.True(File.Exists(path));
        File.WriteAllText(path, "first");
        ShareBtnController.Instance.ScreenShootThenShare("1003");
        Assert.Equal("first", File.ReadAllText(path));
    }
}
