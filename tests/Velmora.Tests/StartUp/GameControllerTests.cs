/*
 * Checks how the running game answers a native version change, the clearing of all storage and the
 * replacement of its profile. The field initializer builds the game before the constructor loads
 * the saves, so each case starts with both in place, and Dispose ends that game. The cases send
 * events or clear the storage, then look at saved data, switches and the windows shown.
 */
using Ostrel.Preferences;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Letters;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.StartUp;

public sealed class GameControllerTests : IDisposable
{
    private readonly WindowGame game = new();

    public GameControllerTests() => Saves.Load();

    private static StorageDeco Saved => StorageManager.Instance.GetStorage<StorageDeco>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Versions are compared part by part as numbers: "1.10.0" is newer than "1.2.9", though as
    /// text it sorts first. A name that is no version, such as "old", brings no reward.
    /// </summary>
    [Theory]
    [InlineData("25", "26", null, true)]
    [InlineData("25", "26", "25", true)]
    [InlineData("25", "26", "26", false)]
    [InlineData("25", "26", "27", false)]
    [InlineData("26", "25", null, false)]
    [InlineData("1.2.9", "1.10.0", "1.2.9", true)]
    [InlineData("old", "26", null, false)]
    public void ARewardWaitsForEachNewVersionOnce(string old, string now, string? rewarded, bool waits)
    {
        Saved.CommonData.RewardUpgradeVersionAndroid = rewarded;
        EventManager.Instance.Trigger<NativeVersionChanged>().Data(old, now).Trigger();
        Assert.Equal(waits, Saved.CommonData.HaveUpgradeRewardMail);

        // Taken anywhere, it doesn't come again on another machine that is updated later.
        MailModel.Instance.ClaimUpdateGift();
        EventManager.Instance.Trigger<NativeVersionChanged>().Data(old, now).Trigger();
        Assert.False(Saved.CommonData.HaveUpgradeRewardMail);
    }

    [Fact]
    public void WhoeverIsForgottenHearsTheGameAgain()
    {
        var music = TessalyCommon.Instance.m_Music;
        // A stored "0" closes the music and leaves the sound open. The test calls ReadSwitches
        // only here, so the open music after ClearAll shows that clearing the storage opens it.
        PreferenceStore.Set("MusicState", "0");
        music.ReadSwitches();
        Assert.Equal((true, false), (music.MusicClose, music.SoundClose));
        StorageManager.Instance.ClearAll();
        Assert.False(music.MusicClose);
    }

    /// <summary>When he has read it, the title leads into the game that has come.</summary>
    [Fact]
    public void APlayerWhoseGameWasReplacedIsToldSoAndComesToTheTitle()
    {
        EventManager.Instance.Trigger<ProfileReplacedEvent>().Data(clear: false).Trigger();
        game.Game.Run(.4);
        Assert.Equal("CommonDialogPanel", WindowGame.Shown);
        game.Press(Ostrel.Hosting.Key.Escape);
        game.Game.RunUntil(static () => WindowGame.Shown == "UILogin UIPrivacy" && !GameBase.Instance.IsSwitching);
        Assert.Empty(game.Game.Host.Errors);
    }
}
