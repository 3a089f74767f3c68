using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;

namespace Velmora.Spare;

/// <summary>Cells that give way under the finger, for rules by which a tap counts only when it ends.</summary>
public static class PressedCells
{
    private static readonly PerGame<HashSet<Slot>> Pressed = new(static () => []);

    extension(Slot cell)
    {
        public bool isPressed => Pressed.Value.Contains(cell);

        /// <summary>A press is felt by what lies on top. It ends with that at the latest.</summary>
        public void OnPress()
        {
            if (Pressed.Value.Add(cell))
            {
                Project.onSlotContentPrepareToDestroy.Add(LetGo);
                cell.GetTop()?.OnPress();
            }
        }

        public void OnUnpress()
        {
            if (Pressed.Value.Remove(cell))
            {
                Project.onSlotContentPrepareToDestroy.Remove(LetGo);
                cell.GetTop()?.OnUnpress();
            }
        }

        /// <summary>The class of what lies on top, or null.</summary>
        public Type? GetCurrentType() => cell.GetTop()?.GetType();

        /// <summary>Whether the cell below is free, or will be in a moment.</summary>
        public bool WillFalling() =>
            cell[Side.Bottom] is { } below && below.chip is null or { willbeDestroyed: true } && below.block is null or { willbeDestroyed: true };

        [Living]
        private ISlotContent? GetTop() => (ISlotContent?)cell.block ?? cell.chip;
    }

    extension(ISlotContent piece)
    {
        /// <summary>Only pieces whose template has a movement or a sound for it let the player notice.</summary>
        public void OnPress() => piece.Answer("Press");

        public void OnUnpress() => piece.Answer("Unpress");

        private void Answer(string moment)
        {
            piece.animator?.Play(moment);
            piece.Node.TryGet<ContentSound>().Alive()?.Play(moment);
        }
    }

    private static void LetGo(ISlotContent piece) => piece.slot?.OnUnpress();
}
