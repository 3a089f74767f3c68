using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Board.View;

/// <summary>Marks where the board belongs on the screen. It is anchored at its parent's middle, and never seen.</summary>
public sealed class FieldArea : StageletBehaviour, IUiElement
{
    private static readonly PerGame<FieldArea?> Main = new();
    private static readonly PerGame<(Vector2 Position, Vector2 Size, Vector2 ScreenSize)> Measured = new();

    /// <summary>Null where no display has one.</summary>
    [Living]
    public static FieldArea main
    {
        get => Main.Value.Alive() ?? (Main.Value = SceneLoader.FindAll<FieldArea>().FirstOrDefault())!;
    }

    /// <summary>From the middle of the screen, as last measured; all three are canvas units.</summary>
    public static Vector2 position => Measured.Value.Position;

    public static Vector2 size => Measured.Value.Size;

    public static Vector2 screen_size => Measured.Value.ScreenSize;

    public void UpdateParameters() =>
        Measured.Value = (Rect.AnchoredPosition, Rect.Size, Node.Parent.Alive()?.Rect.Size ?? Vector2.Zero);

    protected override void OnCreate()
    {
        if (Node.TryGet<Image>() is { } image)
        {
            image.IsSwitchedOn = false;
        }
    }
}
