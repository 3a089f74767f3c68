using Ostrel.Desktop;
using Ostrel.Drawing;
using Ostrel.Resources;
using Ostrel.Windowless;

namespace Velmora.Benchmarks;

/// <summary>A game on a real graphics card, drawn into a picture of the window's size and never into a window itself.</summary>
internal sealed class HiddenScreen : IDisposable
{
    private readonly GraphicsCard card = GraphicsCard.OpenHidden();
    private readonly RenderTarget window;

    public HiddenScreen()
    {
        Game = new WindowlessGame(ContentLocation.Find(), graphics: card);
        Game.Host.HasWorkers = true;
        window = new RenderTarget(Game.Host.Window.Width, Game.Host.Window.Height);
        PageSupply.SwitchOff();
    }

    public WindowlessGame Game { get; }

    public void Draw() => Painter.DrawFrame(window);

    /// <summary>Fetches the picture, since the card may still be at work on it.</summary>
    public void Finish() => card.Read(window);

    public void Dispose()
    {
        window.Dispose();
        Game.Dispose();
        card.Dispose();
    }
}
