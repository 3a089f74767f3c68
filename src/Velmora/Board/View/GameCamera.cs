using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Singletons;

namespace Velmora.Board.View;

/// <summary>
/// The cameras of a level. Those of the board show it as large as the place that the display leaves for it, and follow when the
/// window changes.
/// </summary>
public sealed class GameCamera : StageletBehaviourAwakeAssistant<GameCamera>, IAfterUpdates
{
    /// <summary>Boards with fewer columns aren't shown larger; in wide windows, where there is more room, none with fewer columns or rows than that.</summary>
    private const int LeastWidth = 9;
    private const int LeastWideSide = 7;

    private static readonly Vector3 Distance = new(0, 0, -10);

    private (Vector2 Position, Vector2 Size, Vector2 Screen) fitted;
    private Vector3 place;
    private bool isShown;

    public Camera fightBgCamera = null!;
    public Camera fieldCamera = null!;
    public Camera fieldCamera2 = null!;
    public Camera fightEffectCamera = null!;
    public Camera menuCamera = null!;
    public Camera fightEffectCamera2 = null!;
    public Camera numberCamera = null!;

    /// <summary>The cells of the level; it is seen even after its end.</summary>
    private static area Field => BoardState.current is { } session ? session.activeArea : new area(int2.zero, new int2(9, 9));

    /// <summary>How high up one sees, on the board.</summary>
    public float Top => place.Y + fieldCamera.Size;

    /// <summary>The field stands: shows all of it.</summary>
    public void ShowField()
    {
        isShown = true;
        SetCameraSizeAndPosition();
    }

    public void SetCameraSizeAndPosition()
    {
        FieldArea.main.UpdateParameters();
        fitted = (FieldArea.position, FieldArea.size, FieldArea.screen_size);
        float cell = Project.main.slot_offset;
        var (width, height) = (RunningGame.Current.Host.Window.Width, RunningGame.Current.Host.Window.Height);
        float size = GetTargetSize();
        var shift = FieldArea.position / FieldArea.screen_size * (-2 * size) * new Vector2((float)width / height, 1);
        place = new Vector3(shift + Field.middle * cell, 0) + Distance;
        fightEffectCamera.Size = fieldCamera.Size = fieldCamera2.Size = fightEffectCamera2.Size = size;
        MoveTo(place);
    }

    /// <summary>Half of the height that the board's cameras have to show, in world units.</summary>
    public float GetTargetSize()
    {
        float cell = Project.main.slot_offset;
        var window = RunningGame.Current.Host.Window;
        var share = FieldArea.screen_size / FieldArea.size;
        var (columns, rows) = UiCanvas.IsWide(FieldArea.screen_size)
            ? (Math.Max(Field.width, LeastWideSide), Math.Max(Field.height, LeastWideSide))
            : (Math.Max(Field.width, LeastWidth), Field.height);
        return MathF.Max(columns * cell * share.X / 2 * window.Height / window.Width, rows * cell * share.Y / 2);
    }

    public void SetBgCameraSize(float size)
    {
        fightBgCamera.FitsCanvas = false;
        fightBgCamera.Size = size;
    }

    /// <summary>Where on the board something lies that is seen on the canvas.</summary>
    public Vector3 ToBoard(Vector3 canvas) => fightEffectCamera.ToWorld(UiView.ToScreen(canvas));

    /// <summary>The bars lie over the board.</summary>
    public void ResetRank() => SetRank(field: 2, field2: 7, effects: 12, menu: 17, numbers: 23);

    /// <summary>While a booster is aimed the board lies over the bars, and over what darkens them.</summary>
    public void BoosterTipRank() => SetRank(field: 14, field2: 15, effects: 16, menu: 13, numbers: 12);

    public void AfterUpdates()
    {
        if (!isShown || FieldArea.main == null)
        {
            return;
        }

        FieldArea.main.UpdateParameters();
        if (fitted != (FieldArea.position, FieldArea.size, FieldArea.screen_size))
        {
            SetCameraSizeAndPosition();
        }

        if (EffectManager.main != null)
        {
            MoveTo(place + new Vector3(EffectManager.main.Field.ShakeOffset, 0));
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Show(fightBgCamera, BoardLayers.Background);
        Show(fieldCamera, BoardLayers.Field);
        Show(fieldCamera2, BoardLayers.Field2);
        Show(fightEffectCamera, BoardLayers.Effects);
        Show(menuCamera, BoardLayers.Menu);
        Show(fightEffectCamera2, BoardLayers.FlyingEffects);
        Show(numberCamera, BoardLayers.Numbers);
        ResetRank();

        static void Show(Camera camera, int layer) => camera.Mask = Layers.Mask(layer);
    }

    private void MoveTo(Vector3 position) =>
        fightEffectCamera.Transform.Position = fieldCamera.Transform.Position =
            fieldCamera2.Transform.Position = fightEffectCamera2.Transform.Position = position;

    private void SetRank(int field, int field2, int effects, int menu, int numbers)
    {
        fightBgCamera.Depth = 0;
        fieldCamera.Depth = field;
        fieldCamera2.Depth = field2;
        fightEffectCamera.Depth = effects;
        menuCamera.Depth = menu;
        numberCamera.Depth = numbers;
        fightEffectCamera2.Depth = 22;
    }
}
