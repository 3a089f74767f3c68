/*
 * Lays a tutorial step over the running first level and takes it away after the first move.
 * OnCreate starts the level and a routine, Show, which waits until the level accepts moves, cuts
 * the hole over a group of cells found with ToCanvas, and then moves the hand until a move has
 * been used.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Input;
using Ostrel.Routines;
using Ostrel.Templates;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Resources;
using Velmora.Level.Display;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Stage.Samples;

/// <summary>A step of a tutorial over the first level: nothing but the tiles in the hole answers.</summary>
public sealed class Mask : Sample
{
    /// <summary>
    /// The hand's pivot is a point 40 from its left and 96 from its lower edge; that point is what
    /// Show places on the middle of the hole.
    /// </summary>
    private const string Step = """
        <node name="Step" margin="0">
          <Hole name="Hole" corners="ResCommon/Export/UI/hole-corners" frame="ResCommon/Export/UI/hole-frame">
            <HoleImage margin="-6000" colour="#1A0E38A6"/>
          </Hole>
          <Image name="Hand" sprite="ResCommon/Export/UI/tutorial-hand" size="128" pivot="0.3125 0.75" isTarget="false"/>
          <node name="Talk" anchor="bottom" size="750 330" at="0 330">
            <Figure name="Dog" data="Packaged/Characters/dog" idle="happy" size="256" anchor="left" pivot="0 0" at="0 -165"/>
            <Image name="Box" sprite="ResCommon/Export/UI/speech-box" corner="218 0" size="510 210" isTarget="false">
              <Label style="sentence" colour="#8A3A0C" text="Tap two or more blocks of the same colour!" margin="40 20 40 40" smallestSize="24"/>
            </Image>
          </node>
        </node>
        """;

    public override string About => "the tutorial's mask over a level; the tap that it asks for takes it away";

    protected override void OnCreate()
    {
        LevelsManager.Instance.StartLevel(1);
        GameBase.Instance.StartRoutine(Show());
    }

    private static IEnumerator<Wait> Show()
    {
        // The session and its rule may not exist yet, so both are tested before the mode is asked.
        yield return Wait.Until(static () => SessionInfo.current is { rule: { } rule } && rule.GetMode() == PlayingMode.Wait);
        var step = new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(Step, nameof(Mask)).Instantiate(UiRoot.Instance.mRoot);
        // Both are lower left corners, so the second cell itself lies outside: the hole covers
        // columns 0 and 1 and rows 4 and 5.
        var (low, high) = (ToCanvas(new int2(0, 4)), ToCanvas(new int2(2, 6)));
        // The step brings a dog of its own, so the one in the top bar hides until the step is
        // gone.
        LevelStart.main.levelTop.ShowDog(false);
        var hole = step.Find("Hole").Rect;
        (hole.AnchoredPosition, hole.Size) = ((low + high) / 2, high - low + new Vector2(16));
        var hand = step.Get<Image>("Hand");
        hand.Rect.AnchoredPosition = hole.AnchoredPosition;
        // One round of the hand takes a second: .7 released, then .3 pressed.
        for (bool isPressed = false; SessionInfo.current.rule.UsedMoves == 0; isPressed = !isPressed)
        {
            hand.Sprite = ResourcesManager.Instance.LoadResource<Sprite>("ResCommon/Export/UI/tutorial-hand" + (isPressed ? "-pressed" : ""));
            double end = Clock.Now + (isPressed ? .3 : .7);
            // Also watches the moves, so that the mask goes at once after a tap and not only when
            // the hand's time is up.
            yield return Wait.Until(() => Clock.Now > end || SessionInfo.current.rule.UsedMoves > 0);
        }

        step.Destroy();
        LevelStart.main.levelTop.ShowDog(true);
    }

    /// <summary>The lower left corner of a cell.</summary>
    private static Vector2 ToCanvas(int2 cell)
    {
        // Goes from the cell to the board's world, through the field's camera to the screen, from
        // there into the UI's world, and at last into canvas units. The two cameras differ, so the
        // way through the screen is needed.
        var corner = new Vector3(cell.x, cell.y, 0) * Project.main.slot_offset;
        var place = UiView.ToWorld(GameCamera.main.fieldCamera.ToScreen(corner)) * UiCanvas.UnitsAWorldUnit;
        return new Vector2(place.X, place.Y);
    }
}
