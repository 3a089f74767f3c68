/*
 * Plays a sketched board hands-free while still letting keys steer it. Frame reads the keys first
 * and then calls Tap, which waits until the rule is idle and has rested before it makes the
 * sketch's next tap. Play starts a board and resets the tap count and the rest timer, so it has to
 * run whenever _board changes.
 */
using Levels;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.Board.Cells;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Level.Boosters;
using Velmora.Level.Display;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;

namespace Stage.Boards;

/// <summary>A small board that shows one thing. It can be played, and taps by itself what its sketch says.</summary>
internal sealed class Demonstration : IFrameModule
{
    private const float SlowMotion = .2f;

    /// <summary>How long the board rests before each tap.</summary>
    private const float Rest = .4f;

    /// <summary>From choosing a booster to its tap.</summary>
    private const float TimeToAim = 1;

    /// <summary>
    /// Read once from the resource embedded as "boards"; its order is the one in which the arrow
    /// keys walk.
    /// </summary>
    public static readonly List<Sketch> Boards = ReadBoards();

    private int _board;
    private int _taps;
    /// <summary>
    /// Zero means that the current board has not been seen busy yet, and Tap does nothing until it
    /// has.
    /// </summary>
    private double _restsSince;

    public Demonstration(string name)
    {
        _board = Boards.FindIndex(board => board.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        // Checked before the module is added, so an unknown name leaves nothing running.
        if (_board < 0)
        {
            throw new FileNotFoundException($"There is no board '{name}'.");
        }

        RunningGame.Current.AddModule(this);
        Play();
    }

    public int Order => -1;

    /// <summary>The first tap has been made, or the board waits for one.</summary>
    public bool HasBegun { get; private set; }

    public void Frame()
    {
        var window = RunningGame.Current.Host.Window;
        if (window.WasPressed(Key.Down))
        {
            Clock.Scale = Clock.Scale < 1 ? 1 : SlowMotion;
        }

        // Left wins if both arrows are pressed in one frame; Space alone gives step 0 and so
        // replays the same board.
        int step = window.WasPressed(Key.Left) ? -1 : window.WasPressed(Key.Right) ? 1 : 0;
        if (step != 0 || window.WasPressed(Key.Space))
        {
            // Adding the count keeps the remainder from going negative: with 5 boards, left from 0
            // gives (0 - 1 + 5) % 5 = 4.
            _board = (_board + step + Boards.Count) % Boards.Count;
            SessionAssistant.main.Quit();
            Play();
        }

        Tap();
    }

    private void Play()
    {
        (_taps, _restsSince) = (0, 0);
        // Done for each start, so a replay has its boosters again even if the last round used them
        // up.
        for (int goods = GoodsId.Hammer; goods <= GoodsId.BigBomb; goods++)
        {
            MUserInfoManager.Instance.SetGoodsCount(goods, 9);
        }

        LevelsManager.Instance.StartLevel(new DesignMaker(TableManager.Instance.GetTable<TableMatchElement>()).Make(Boards[_board]));
    }

    private void Tap()
    {
        if (SessionInfo.current?.rule is not MatchClickRule { matching: false } rule || rule.GetMode() != PlayingMode.Wait)
        {
            // A busy board moves the start of the rest along, so the .4 seconds count from the
            // last busy frame.
            _restsSince = Clock.Now;
            return;
        }

        if (_restsSince == 0 || Clock.Now - _restsSince < Rest)
        {
            return;
        }

        // Also reached when the sketch has no taps, so such a board counts as begun after its
        // rest. It stays true when another board is chosen.
        HasBegun = true;
        if (_taps < Boards[_board].Taps.Count)
        {
            var cell = Boards[_board].Taps[_taps++];
            if (Boards[_board].Booster > 0)
            {
                LevelStart.main.StartRoutine(UseBooster(Boards[_board].Booster, cell));
            }
            else
            {
                rule.Tap(Slot.all[cell]);
            }

            _restsSince = Clock.Now;
        }
    }

    private static IEnumerator<Wait> UseBooster(int number, int2 cell)
    {
        LevelStart.main.levelBottom.Node.Get<Button>($"bg/content/BoosterItem{number}").Click();
        // The logic is looked up only after this wait, once the click has had time to take effect;
        // if it is no IMultipleUseBooster, no tap follows.
        yield return Wait.Seconds(TimeToAim);
        (BoosterAssistant.main.currentLogic as IMultipleUseBooster)?.OnClick(Slot.all[cell]);
    }

    private static List<Sketch> ReadBoards()
    {
        using var text = new StreamReader(typeof(Demonstration).Assembly.GetManifestResourceStream("boards")!);
        return Sketch.ReadAll(text.ReadToEnd(), "boards.txt");
    }
}
