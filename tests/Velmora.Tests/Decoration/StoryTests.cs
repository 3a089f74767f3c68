/*
 * Plays talks, guide steps and the reward for a finished room as a player would, with clicks and
 * keys, and checks the tables behind the tours. A test opens something below the UI root or as a
 * popup, runs the game for a while so that it can appear or react, and then compares
 * WindowGame.Shown, which lists the names of what is open with blanks between them. An empty text
 * there means that nothing is left in the way. Each case has its own game and loads the saves
 * anew.
 */
using System.Numerics;
using Ostrel.Dioramas;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Rooms;
using Velmora.Decoration.Story;
using Velmora.Economy.Wallet;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Decoration;

public sealed class StoryTests : IDisposable
{
    private readonly WindowGame game = new();

    /// <summary>
    /// Field initializers run before the constructor's body, so the game is there when the saves
    /// are loaded.
    /// </summary>
    public StoryTests() => Saves.Load();

    public void Dispose() => game.Dispose();

    /// <summary>However a talk ends, the game goes on, and nothing of it stays in the player's way.</summary>
    [Theory]
    [InlineData("tap", false)]
    [InlineData("skip", true)]
    [InlineData("key", true)]
    public void ATalkEnds(string way, bool isSkipped)
    {
        var box = ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Parts/TalkBox")!.Instantiate(UiRoot.Instance.mRoot).Get<TalkBox>();
        var talk = GameBase.Instance.StartRoutine(box.ShowDialogue(9100001));
        game.Game.Run(.6);
        // Runs only for "tap". The talk has to end with the third tap, since nothing else ends it
        // in that case.
        for (int taps = 0; way == "tap" && taps < 3; taps++)
        {
            var line = box.Line;
            Assert.NotNull(line);
            game.Click(box.Node);
            // A tap must lead to the line that the last one names as next. After the last line
            // there is none, and null counts as 0, the value that such a line has for its next
            // one.
            Assert.Equal(line.Dialogue_Next_ID, box.Line?.id ?? 0);
        }

        if (way == "skip")
        {
            game.Click(box.Node.Find("Veil/BtnSkip"));
        }
        else if (way == "key")
        {
            game.Press(Key.Escape);
        }

        game.Game.Run(.3);
        Assert.False(talk.IsRunning);
        // Escape counts as skipping, just like the button, while tapping through to the end
        // doesn't.
        Assert.Equal(isSkipped, box.IsSkipped);
        Assert.False(box.Node.IsActive);
        Assert.Equal("", WindowGame.Shown);
    }

    /// <summary>Only the frame leads on, once: the control in it and the white line round that.</summary>
    [Theory]
    [InlineData(-9)]
    [InlineData(5)]
    [InlineData(13)]
    public void TheGuideWaitsForItsControl(float beside)
    {
        var template = ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Parts/ButtonGreen")!;
        var button = template.Instantiate(UiRoot.Instance.mRoot, "Play").Get<Button>();
        int pressed = 0;
        button.Clicked.Add(() => pressed++);
        var step = UINewPlayerGuideController.CallGide(10000, [button]);
        game.Game.Run(.3);
        game.Press(Key.Escape);
        // The middle of the button's right edge, from which the clicks are measured.
        var end = new Vector2(button.Rect.Rect.End.X, button.Rect.Rect.Centre.Y);
        // Neither the back key nor a click 30 beyond the edge may end the step, so the guide has
        // to be open still in the check below.
        game.Click(button.Node, end + new Vector2(30, 0));
        game.Game.Run(.5);
        Assert.Equal("Play UINewPlayerGuide", WindowGame.Shown);

        // At -9 the click is on the button itself, at 5 and 13 it is beside it but still within
        // the guide's frame. All three must press the button exactly once.
        game.Click(button.Node, end + new Vector2(beside, 0));
        game.Game.Run(.5);
        Assert.Equal((true, 1), (step.Answer, pressed));
        Assert.True(LocalDataBaseMamager.Instance.IsGuideFinished("10000"));
        Assert.Equal("Play", WindowGame.Shown);
    }

    [Fact]
    public void NobodyIsLockedInWhenTheControlGoes()
    {
        var button = ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Parts/ButtonGreen")!.Instantiate(UiRoot.Instance.mRoot).Get<Button>();
        var step = UINewPlayerGuideController.CallGide(10000, [button]);
        game.Game.Run(.3);
        // Nothing is left to click now, so a step that went on waiting would lock the player in.
        button.Node.Destroy();
        game.Game.Run(.3);
        Assert.True(step.IsOver);
        Assert.Equal("", WindowGame.Shown);
        // The step is over, but it isn't recorded as done, since the player never followed it.
        Assert.False(LocalDataBaseMamager.Instance.IsGuideFinished("10000"));
    }

    /// <summary>What a room brings is there from the first moment, and only once. The button leads on, and not the back key.</summary>
    [Fact]
    public void ARoomIsPaidOnce()
    {
        Global.SetInitData();
        Global.DebugSetChapterFinished(1001);
        // Finishing the chapter and owing its reward are set apart from each other; both are
        // needed for the panel to pay.
        ChapterReward.SetDue(1001);
        int coins = MUserInfoManager.Instance.GetCoins(), cash = MUserInfoManager.Instance.GetCashs();
        for (int visit = 0; visit < 2; visit++)
        {
            var popup = PopWindowBuilder.Pop(PopName.GameRoomFinishPanel, 1001);
            // Checked before any time has run, so the money can't depend on the animation. The
            // second visit expects the same sums, because the reward is no longer due.
            Assert.Equal((coins + 50, cash + 4), (MUserInfoManager.Instance.GetCoins(), MUserInfoManager.Instance.GetCashs()));
            game.Game.Run(4);
            // The back key must leave the panel open; only the button below gives the answer true.
            game.Press(Key.Escape);
            game.Game.Run(.5);
            Assert.EndsWith("GameRoomFinishPanel", WindowGame.Shown);
            game.Click(PopName.GameRoomFinishPanel, "content1/ContinueButton/GreenImage");
            game.Game.Run(4);
            Assert.Equal(true, popup.Answer);
            Assert.Equal("", WindowGame.Shown);
        }

        Assert.Equal(0, ChapterReward.Due);
        Assert.Empty(game.Game.Host.Errors);
    }

    [Fact]
    public void EveryRoomHasATourThatLeadsHome()
    {
        var rooms = TableManager.Instance.GetTable<TableRoom>().Where(static room => room.Camera_Anim.Length > 0).ToArray();
        Assert.Equal(8, rooms.Length);
        Assert.All(rooms, static room =>
        {
            var tour = ResourcesManager.Instance.LoadResource<RoomTour>(RoomTour.Folder + room.Camera_Anim)!;
            Assert.InRange(tour.Seconds, 10, 30);
            // A tour has to stop exactly where the room's own camera stands, or the picture would
            // jump at its end.
            Assert.Equal(Viewpoint.Parse(room.Room_Camera), tour.Stops[^1]);
        });
    }
}
