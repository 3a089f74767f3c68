/*
 * Holds the pieces of a nine by nine board and lets them fall. A piece gets its final cell at
 * once, and only its Height, counted in rows, comes down later; so the rules can already find it
 * while it is still in the air. EveryFrame first closes the gaps of a column, unless a move holds
 * the board, and then lets the pieces above their row fall until Land plays their landing. Effects
 * and Kinds must be set before OnStart fills the board, and pieces taken off return through
 * GiveBack for reuse.
 */
using System.Numerics;
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Sound;
using Velmora.ClientCore.Utilities;

namespace Stage.Samples.Tiles;

/// <summary>The cells, and how pieces fall into them and land.</summary>
internal sealed class Board : StageletBehaviour, IEveryFrame
{
    public const int Size = 9;
    public const float Cell = .77f;

    // In cells and seconds.
    private const float StartSpeed = 4.7f;
    private const float Acceleration = 31;
    private const float TopSpeed = 28;
    /// <summary>
    /// From rest, a fall of one row ends at about 9 cells a second and is soft; two rows end at
    /// about 12 and are hard.
    /// </summary>
    private const float HardLanding = 11;

    /// <summary>
    /// Reaches half a cell beyond the outer centres: column 0 lies at -3.08 and the edge at -3.465.
    /// </summary>
    public static readonly Area Inside = new(new Vector2(-Size * Cell / 2), new Vector2(Size * Cell));

    /// <summary>
    /// Column first, then row, with row 0 at the bottom.
    /// </summary>
    private readonly Tile?[,] _tiles = new Tile?[Size, Size];
    /// <summary>
    /// Inactive pieces ready for Take. A piece must be given back once only, or two cells would
    /// share it.
    /// </summary>
    private readonly Stack<Tile> _spare = [];

    public EffectField Effects { get; set; } = null!;

    /// <summary>What falls in.</summary>
    public Kind[] Kinds { get; set; } = [];

    /// <summary>How many moves are at work; nothing falls until all have ended.</summary>
    public int Holds { get; set; }

    /// <summary>When the last piece landed.</summary>
    public double LastLanding { get; private set; }

    /// <summary>
    /// Null stands for an empty cell as well as for one outside, so callers may look past the edge
    /// without a check.
    /// </summary>
    [Living]
    public Tile? this[int2 cell] => cell.x is >= 0 and < Size && cell.y is >= 0 and < Size ? _tiles[cell.x, cell.y] : null;

    public static Vector3 GetPlace(float column, float row) => new Vector3(column - Size / 2, row - Size / 2, 0) * Cell;

    public static Vector2 GetPlace(int2 cell) => new Vector2(cell.x - Size / 2, cell.y - Size / 2) * Cell;

    /// <summary>
    /// The reverse of GetPlace: x = 1 is 1.3 cells from the middle, rounds to 1 and gives column 5.
    /// Places off the board give cells outside it.
    /// </summary>
    public static int2 GetCell(Vector3 place) =>
        new((int)MathF.Round(place.X / Cell) + Size / 2, (int)MathF.Round(place.Y / Cell) + Size / 2);

    public void EveryFrame()
    {
        for (int column = 0; column < Size; column++)
        {
            // Holds stops the closing of gaps and new pieces; those already above their row go on
            // falling below.
            if (Holds == 0)
            {
                CloseGaps(column);
            }

            // From the bottom up, so that a piece has landed before the one above it looks for
            // resting pieces in the same frame.
            for (int row = 0; row < Size; row++)
            {
                if (_tiles[column, row] is var tile && tile != null && tile.Height > row)
                {
                    Fall(tile, column, row);
                }
            }
        }
    }

    /// <summary>
    /// The cell must be empty, as a piece still in it would be overwritten and not given back. A
    /// height above the row makes the piece fall from there.
    /// </summary>
    public Tile Put(Kind kind, int2 cell, float height)
    {
        var tile = Take(kind);
        _tiles[cell.x, cell.y] = tile;
        tile.Settle(cell.y);
        tile.Show(cell.x, height);
        return tile;
    }

    /// <summary>A piece that belongs to no cell.</summary>
    public Tile Take(Kind kind)
    {
        var tile = _spare.TryPop(out var spare) ? spare : Tile.Create(Node, Effects);
        tile.Become(kind);
        return tile;
    }

    /// <summary>Takes a piece off its cell; whoever lifts it moves it, and gives it back.</summary>
    public Tile Lift(int2 cell)
    {
        var tile = this[cell]!;
        _tiles[cell.x, cell.y] = null;
        tile.Lift();
        return tile;
    }

    public void GiveBack(Tile tile)
    {
        tile.Node.SetActive(false);
        _spare.Push(tile);
    }

    public List<int2> FindAll(Kind kind)
    {
        var found = new List<int2>();
        for (int i = 0; i < _tiles.Length; i++)
        {
            var cell = new int2(i % Size, i / Size);
            var tile = this[cell];
            if (tile != null && tile.Kind == kind)
            {
                found.Add(cell);
            }
        }

        return found;
    }

    /// <summary>The whole board comes down, the middle first.</summary>
    protected override void OnStart()
    {
        for (int column = 0; column < Size; column++)
        {
            for (int row = 0; row < Size; row++)
            {
                // The middle column starts lowest: at row 0 its piece begins at height 10, that of
                // column 0 at 13.6.
                float late = Math.Abs(column - Size / 2) * .9f + row * .35f;
                Put(Draw(column, row), new int2(column, row), row + Size + 1 + late);
            }
        }
    }

    /// <summary>
    /// Moves pieces down in order and fills the rest from above. With pieces resting in rows 0, 1
    /// and 4, the last one gets row 2, and new ones for rows 3 to 8 start at heights 9 to 14.
    /// </summary>
    private void CloseGaps(int column)
    {
        int free = 0;
        float top = Size - 1;
        for (int row = 0; row < Size; row++)
        {
            var tile = this[new int2(column, row)];
            if (tile == null)
            {
                continue;
            }

            if (row > free)
            {
                (_tiles[column, row], _tiles[column, free]) = (null, tile);
                tile.Settle(free);
            }

            // A piece still falling above the board raises the start, so new ones come in over it
            // and not through it.
            top = MathF.Max(top, tile.Height);
            free++;
        }

        for (; free < Size; free++)
        {
            Put(Draw(column, free), new int2(column, free), ++top);
        }
    }

    /// <summary>Often the colour of a neighbour, so that there are groups to play with.</summary>
    private Kind Draw(int column, int row)
    {
        // Below and to the left are the cells OnStart has already filled. At the edge the
        // neighbour is null and the kind is drawn freely.
        var neighbour = this[new int2(column, row) + (Dice.Value < .5f ? Side.Bottom : Side.Left)];
        return neighbour != null && !neighbour.Kind.IsSpecial && Dice.Value < .35f ? neighbour.Kind : Kinds.GetRandom()!;
    }

    private void Fall(Tile tile, int column, int row)
    {
        tile.FallSpeed = MathF.Min(MathF.Max(tile.FallSpeed, StartSpeed) + Acceleration * Clock.Step, TopSpeed);
        float height = tile.Height - tile.FallSpeed * Clock.Step;
        if (height > row)
        {
            tile.Show(column, height);
            return;
        }

        bool isHard = tile.FallSpeed >= HardLanding;
        // Zero speed is what GetResting takes for resting, so it is set before Land.
        tile.FallSpeed = 0;
        tile.Show(column, row);
        LastLanding = Clock.Now;
        Land(tile, new int2(column, row), isHard);
    }

    /// <summary>Pieces that land on one another give way from the lowest to the highest, each a little less.</summary>
    private void Land(Tile tile, int2 cell, bool isHard)
    {
        int landed = 0;
        // Counts the pieces directly below that still play a landing. With two of them this one
        // plays at 1 / 1.9, about .53 of the strength, and .04 s later; the sound is left to the
        // lowest.
        while (GetResting(cell, landed + 1) is var below && below != null && below.Mover.Motion?.Name is "land-soft" or "land-hard")
        {
            landed++;
        }

        tile.Mover.Play(isHard ? "land-hard" : "land-soft", 1 / (1 + landed * .45f), landed * .02f);
        if (landed == 0)
        {
            MixingDesk.Play(isHard ? "tile_land_hard" : "tile_land_soft");
        }

        if (!isHard || landed > 0)
        {
            return;
        }

        // The blow runs down through the column, weaker and a frame later each time.
        Effects.Play("land-hard", new Cue(GetPlace(cell)));
        // Ends at the first gap or falling piece, as the blow cannot pass through it.
        for (int depth = 1; depth <= 3 && GetResting(cell, depth) is var below && below != null; depth++)
        {
            below.Mover.Play("nudge-down", 1f / depth, depth / 60f);
        }
    }

    [Living]
    private Tile? GetResting(int2 cell, int depth)
    {
        var tile = this[cell + int2.down * depth];
        return tile != null && tile.FallSpeed == 0 ? tile : null;
    }
}
