using Ostrel.Input;
using Ostrel.Scenes;

namespace Velmora.Spare;

/// <summary>A press on a place for furniture opens the choice for it, and one beside them all closes that.</summary>
public sealed class HomeSesign : StageletBehaviour, IEveryFrame
{
    public void EveryFrame()
    {
        if (!InputUtils.OnPressed(0) || Pointer.IsTaken || SelectSlotUI.Instance is not { } choice)
        {
            return;
        }

        var screen = InputUtils.GetTouchPosition(0);
        var press = new PointerInfo(screen, UiView.ToWorld(screen), default);
        var hit = SceneLoader.FindAll<PositionSlots>().Find(place => place.Rect.Rect.Contains(press.In(place.Rect)));
        if (hit.IsAlive())
        {
            choice.OnSelectingSlots(hit);
        }
        else
        {
            choice.HidePanel();
        }
    }
}
