/*
 * Checks how long messages and hints of the ToastManager stay and where they appear. Messages
 * share one view, which is read after some time has passed; a hint is tied to a node and compared
 * with its place.
 */
using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;

namespace Velmora.Tests.AppShell;

public sealed class ToastTests : IDisposable
{
    private readonly WindowGame game = new();

    private static MessageView Toast => ToastManager.Instance.Node.Get<MessageView>("TipMessage");

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewMessageTakesThePlaceOfTheLastAndCanBeReadAsLong()
    {
        ToastManager.Instance.ShowMessage("Saved", 100);
        game.Game.Run(1.5);
        ToastManager.Instance.ShowMessage("Saved again", -100);
        // Three seconds after the first message the second is still fully visible, and .7 seconds
        // later it is gone: its time is counted from its own start.
        game.Game.Run(1.5);
        Assert.Equal(("Saved again", 1, -100), (Toast.StrText.Text, Toast.Node.Get<UiGroup>().Opacity, Toast.Rect.AnchoredPosition.Y));
        game.Game.Run(.7);
        Assert.False(Toast.Node.IsActive);
    }

    /// <summary>Nobody reads ten words as quickly as two.</summary>
    [Fact]
    public void ALongMessageStaysLonger()
    {
        ToastManager.Instance.ShowMessage("The chimney sweep has left his ladder in the library.");
        // A short message is gone after 2.2 seconds, as the test above shows; this one is still
        // opaque after three.
        game.Game.Run(3);
        Assert.Equal(1, Toast.Node.Get<UiGroup>().Opacity);
        game.Game.Run(1);
        Assert.False(Toast.Node.IsActive);
    }

    /// <summary>Until that is gone; then it stays until it has been read.</summary>
    [Fact]
    public void AHintStaysBesideWhatItPointsAt()
    {
        var place = new Scenode("Place", UiRoot.Instance.mRoot);
        place.Rect.AnchoredPosition = new Vector2(100, 0);
        ToastManager.Instance.ShowCustomMessage("Lv.12", place.Transform, new Vector2(0, 69));
        foreach (float x in (float[])[100, -250])
        {
            place.Rect.AnchoredPosition = new Vector2(x, 0);
            game.Game.Run(.3);
            AssertPointsAt(x);
        }

        place.Destroy();
        game.Game.Run(.3);
        AssertPointsAt(-250);

        static void AssertPointsAt(float x)
        {
            var hint = ToastManager.Instance.Node.Find("CustomMessage/Tip");
            // Hint and place have different parents, so the hint's world position is converted to
            // the root's space. The offset of (0, 69) leaves X as it is.
            Assert.Equal(x, UiRoot.Instance.mRoot.Transform.ToLocal(hint.Transform.Position).X, .1f);
            Assert.True(hint.IsActive);
        }
    }
}
