using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Templates;

namespace Ostrel.UI;

/// <summary>
/// The sheet that a UI lies on. It is 750 wide and as high as the window allows; in windows lower than 1.4 times
/// their width it is 1334 high and as wide as it needs, in wide ones 1100. So things keep their size and move with their anchors.
/// </summary>
public sealed class UiCanvas : StageletBehaviour, IUiElement, IEveryFrame
{
    /// <summary>A hundred canvas units are one unit of the world.</summary>
    public const float UnitsAWorldUnit = 100;

    public static readonly Vector2 DesignSize = new(750, 1334);

    private const float LowestPortrait = 1.4f;

    private const float WideWindow = 1.2f;
    private const float WideHeight = 1100;

    /// <summary>Pixels of the window for one canvas unit.</summary>
    [RuntimeOnly]
    public float PixelsAUnit { get; private set; } = 1;

    /// <summary>The size of the canvas in a window of a size.</summary>
    public static Vector2 FitTo(float width, float height) =>
        width / height >= WideWindow ? new Vector2(WideHeight * width / height, WideHeight)
        : height / width < LowestPortrait ? new Vector2(DesignSize.Y * width / height, DesignSize.Y)
        : new Vector2(DesignSize.X, DesignSize.X * height / width);

    /// <summary>Whether things stand side by side on a canvas of a size, instead of one above the other.</summary>
    public static bool IsWide(Vector2 size) => size.Y <= WideHeight && size.X >= WideHeight;

    public void EveryFrame() => Refit();

    /// <summary>Follows the window; also done every frame.</summary>
    public void Refit()
    {
        var window = RunningGame.Current.Host.Window;
        if (window.Width <= 0 || window.Height <= 0)
        {
            return;
        }

        var size = FitTo(window.Width, window.Height);
        PixelsAUnit = window.Width / size.X;
        Rect.Size = size;
        Transform.LocalScale = new Vector3(1 / UnitsAWorldUnit);
    }

    protected override void OnCreate()
    {
        PointerRouter.Begin();
        Refit();
    }
}
