/*
 * Runs a wave of light over the board when it has been quiet for a while. EveryFrame measures the
 * time since the last landing or the last gleam, whichever is later, and then draws a new pause of
 * 4 to 6 seconds.
 */
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.Geometry;

namespace Stage.Samples.Tiles;

/// <summary>While nothing happens, a light runs over the board now and then, from the upper left.</summary>
internal sealed class Gleam : StageletBehaviour, IEveryFrame
{
    private Board _board = null!;
    private double _last;
    private float _pause = 4;

    public void EveryFrame()
    {
        if (_board.Holds == 0 && Clock.Now - Math.Max(_board.LastLanding, _last) > _pause)
        {
            _last = Clock.Now;
            _pause = Dice.Range(4f, 6f);
            Run();
        }
    }

    protected override void OnStart() => _board = Node.Get<Board>();

    private void Run()
    {
        for (int i = 0; i < Board.Size * Board.Size; i++)
        {
            var cell = new int2(i % Board.Size, i / Board.Size);
            // Grows along the diagonal: 0 at the upper left cell (0, 8), .72 s at the lower right
            // (8, 0).
            float delay = (cell.x + Board.Size - 1 - cell.y) * .045f;
            var tile = _board[cell];
            if (tile != null)
            {
                tile.Mover.Play("gleam", delay: delay);
            }

            // Scatters sparkles over about a seventh of the cells in a fixed pattern, such as (1,
            // 3) with 5 + 9 = 14.
            if ((cell.x * 5 + cell.y * 3) % 7 == 0)
            {
                _board.Effects.Play("gleam", new Cue(Board.GetPlace(cell)) { Delay = delay });
            }
        }
    }
}
