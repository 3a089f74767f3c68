using System.Numerics;
using Ostrel.Animation;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Velmora.ClientCore.SceneHelpers;

/// <summary>Lets a thing answer the player where it stands: it gives way to a tap, breathes while it is selected, and leaps when that is confirmed.</summary>
public sealed class BtnEffect : StageletBehaviour, IEveryFrame
{
    private Vector3 rest;
    private Tween? breath;
    private int selectedFrame;

    /// <param name="boolValue">"Tap", "Select" or "Confirm"; anything else brings it to rest.</param>
    public void SetItemAnim(string boolValue)
    {
        breath?.Stop();
        breath = null;
        selectedFrame = Clock.FrameCount;
        switch (boolValue)
        {
            case "Tap":
                Move(new(.08f, -.1f, 0), .25f);
                break;
            case "Select":
                breath = Move(new(.05f, .05f, 0), .8f).Repeat();
                break;
            case "Confirm":
                Move(new(.2f, .2f, 0), .35f);
                break;
            default:
                Transform.ScaleTo(rest, .1f);
                break;
        }
    }

    /// <summary>The next touch ends the selection, wherever it is.</summary>
    public void EveryFrame()
    {
        if (breath != null && (Pointer.WentDown || Pointer.WentUp) && Clock.FrameCount > selectedFrame)
        {
            SetItemAnim("");
        }
    }

    protected override void OnCreate() => rest = Transform.LocalScale;

    private Tween Move(Vector3 change, float seconds) =>
        Tweens.Start(Node, "scale", seconds, share => Transform.LocalScale = rest * (Vector3.One + change * share), Eases.ThereAndBack);
}
