using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.Pieces.Chips;
using Velmora.Pieces.Specials;

namespace Velmora.Pieces.Blockers;

/// <summary>
/// Drinks the tiles of its colour, wherever they are cleared. Full, it waits until the board lies still, washes the lines to which
/// it is open, and begins anew. It never goes.
/// </summary>
public sealed class Hydrant : IBlock, IColored, INeedToBeSetup, IWitness, IBusy
{
    /// <summary>How long a tile's juice flies, and how long the gauge takes to rise.</summary>
    private const float FlightTime = .6f;
    private const float FillTime = .2f;

    private const float TimeACell = .02f;
    private const float LastWait = .1f;

    /// <summary>In the order in which the level's bits name them, and in which they fire.</summary>
    private static readonly (string Nozzle, Side Side, int Row)[] Nozzles =
    [
        ("Icon/LeftOpen", Side.Left, EffectRows.HydrantLeft),
        ("Icon/UpOpen", Side.Top, EffectRows.HydrantUp),
        ("Icon/RightOpen", Side.Right, EffectRows.HydrantRight),
    ];

    private readonly List<(Side Side, int Row)> jets = [];
    private int totalCollectCount = 1;

    /// <summary>Tiles that are drunk or on their way, and those that have arrived.</summary>
    private int tempCollectCount;
    private int currentCollectCount;

    private bool alreadyFire;

    /// <summary>Lies in the gauge and grows to the right.</summary>
    public SpriteVisual? progressBar;

    [RuntimeOnly]
    public ItemColor color { get; set; } = ItemColor.Unknown;

    /// <summary>Its last tile is on its way, or it fires.</summary>
    public bool isBusy => alreadyFire || tempCollectCount == totalCollectCount;

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        Repaint(this, BoardState.current.GetColor(info["color"].ItemColor));
        totalCollectCount = Math.Max(1, info["CollectCount"].Int);
        for (int i = 0; i < Nozzles.Length; i++)
        {
            if ((info["layer"].Int & (1 << i)) != 0)
            {
                jets.Add((Nozzles[i].Side, Nozzles[i].Row));
                Node.Find(Nozzles[i].Nozzle).SetActive(true);
            }
        }
    }

    public override void Hit(HitReason reason, ILiveContent? from)
    {
        Play("LayerDown");
        base.Hit(reason, from);
    }

    public void OnContentDestroyed(ISlotContent content)
    {
        if (!alreadyFire && content is SimpleChip tile && tile.color == color && tile.hitReason != HitReason.Replace
            && !BoardState.current.isBonus)
        {
            StartRoutine(Drink(tile));
        }
    }

    public override IEnumerable<string> GetAnimationNames() => ["Drink", "Full", "Fire"];

    private IEnumerator<Wait> Drink(SimpleChip tile)
    {
        // What comes when it can hold no more is spilt.
        bool isWelcome = tempCollectCount < totalCollectCount;
        tempCollectCount += isWelcome ? 1 : 0;
        Draught.Fly(tile, this, FlightTime);
        yield return Wait.Seconds(FlightTime);

        Play("Drink");
        if (!isWelcome)
        {
            yield break;
        }

        currentCollectCount++;
        ShowProgress();
        if (currentCollectCount == totalCollectCount)
        {
            yield return Wait.Seconds(FillTime);
            yield return Wait.For(Fire());
        }
    }

    private void ShowProgress()
    {
        EffectManager.PlaySound(EffectRows.HydrantGauge);
        progressBar!.Transform.ScaleTo(new Vector3((float)currentCollectCount / totalCollectCount, 1, 1), FillTime);
    }

    private IEnumerator<Wait> Fire()
    {
        try
        {
            Play("Full");
            yield return Wait.Until(static () => ISlotContent.gravityLockers.Count == 0);
            alreadyFire = true;
            currentCollectCount = 0;
            ShowProgress();
            Play("Fire");
            yield return Wait.For(Wash());
            yield return Wait.Until(static () => !ISlotContent.gravityLockers.Exists(static locker => locker is ISlotContent { willbeDestroyed: true }));
        }
        finally
        {
            tempCollectCount = currentCollectCount = 0;
            alreadyFire = false;
        }
    }

    /// <summary>Hits the lines one after another, each from the inside out.</summary>
    private IEnumerator<Wait> Wash()
    {
        var lines = jets.ConvertAll(jet => Sweep.GetScope(slot!.position, [jet.Side]));
        string lockName = $"{nameof(Hydrant)} {slot!.position}";
        Slot.forceOccupy(lockName, lines.SelectMany(static line => line));
        try
        {
            EffectManager.PlaySound(EffectRows.HydrantLeft);
            for (int i = 0; i < lines.Count; i++)
            {
                if (lines[i].Count > 0)
                {
                    EffectManager.Show(jets[i].Row, new Cue(slot.Node));
                }

                foreach (var cell in lines[i])
                {
                    yield return Wait.Seconds(TimeACell);
                    cell.HitAndScore(HitReason.Booster, this);
                }
            }

            yield return Wait.Seconds(LastWait);
        }
        finally
        {
            Slot.release(lockName);
        }
    }
}
