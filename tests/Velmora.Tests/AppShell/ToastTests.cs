using Ostrel.UI;
using Velmora.AppShell.Toasts;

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
        game.Game.Run(1.5);
        Assert.Equal(("Saved again", 1, -100), (Toast.StrText.Text, Toast.Node.Get<UiGroup>().Opacity, Toast.Rect.AnchoredPosition.Y));
        game.Game.Run(.7);
        Assert.False(Toast.Node.IsActive);
    }
}
