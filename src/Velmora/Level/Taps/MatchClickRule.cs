using System.Numerics;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.AppShell.Services;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Taps;

/// <summary>
/// The rule of tapping: a tap on a group clears it, a large one becomes a special piece in the tapped cell, and a tap on a special
/// piece sets it off, together with those that touch it.
/// </summary>
public sealed partial class MatchClickRule : LevelRule
{
    /// <summary>For two tiles, for three and four, and so on up to nine and more.</summary>
    private const int BurstSounds = 5;

    /// <summary>From the finger outwards, so much later for each cell.</summary>
    private const float DelayACell = .03f;

    /// <summary>So long a new special piece stands out from the others.</summary>
    private const float BirthTime = .5f;

    /// <summary>The largest first.</summary>
    public List<Combination> combinations = [];

    public override void Control(bool isBegan, bool isPress, bool isOverUI, Vector2 point)
    {
        if (isBegan && !isOverUI && ControlAssistant.GetSlot(point) is { } cell && GuideManager.Instance.CanInteractive(cell.position))
        {
            Tap(cell);
        }
    }

    /// <summary>Plays a tap on a cell.</summary>
    public void Tap(Slot slot) => StartRoutine(Match(slot));

    /// <summary>One tap from the press to the end of its consequences. A refused one changes nothing.</summary>
    public IEnumerator<Wait> Match(Slot slot)
    {
        if (GetMode() != PlayingMode.Wait || matching || SessionInfo.current.mBooster.Count > 0)
        {
            Log("Match Fail,PlayingMode:{0},matching:{1}", GetMode(), matching);
            yield break;
        }

        bool isOccupied = Slot.IsOccupied(slot);
        if (isOccupied || slot.GetCurrentContent() is not { } content)
        {
            Log("Match Fail,Slot IsOccupied:{0}", isOccupied);
            Log("Match Fail,Slot CurrentContent is {0}", slot.GetCurrentContent()?.Node.Name ?? "null");
            yield break;
        }

        if (slot.block is not null)
        {
            Log("Match Fail,for click block");
            Refuse(content);
            yield break;
        }

        if (content is IChip { otherMoving: true } or IChip { falling: true } or IChip { willbeDestroyed: true })
        {
            Refuse(content);
            yield break;
        }

        // What counts is that the player has tapped there, not what it clears.
        GuideManager.Instance.NextGuide();
        bool isBomb = content is IBomb;
        if (isBomb)
        {
            biEventMatch.MatchLevel.TotalBoostUsed++;
        }

        var area = isBomb ? Groups.MatcherBomb(slot) : Groups.Matcher(slot);
        if (area.Count < 2 && !isBomb)
        {
            Refuse(content);
            yield break;
        }

        if (area.Exists(static cell => cell.chip is { falling: true }))
        {
            if (isBomb)
            {
                Log("bombArea invalid,reason:falling area");
            }

            yield break;
        }

        SessionInfo.current.beginGravity = true;
        matching = true;
        try
        {
            HideTheBestHelper();
            SessionInfo.current.BurnMove();
            yield return Wait.For(isBomb ? SetOff(slot, area) : Clear(slot, area));
        }
        finally
        {
            // Whatever went wrong, the board must take the next tap.
            combinating = false;
            matching = false;
            if (GetMode() == PlayingMode.Wait)
            {
                SetMode(PlayingMode.Matching);
            }
        }
    }

    private static void Refuse(ISlotContent content)
    {
        content.InvalidClick();
        if (content.Node.TryGet<ContentSound>().Alive()?.Play("Pressed") != true)
        {
            EffectManager.PlaySound("refusal");
        }
    }

    private IEnumerator<Wait> Clear(Slot slot, List<Slot> area)
    {
        List<ISlotContent> pieces = [.. Groups.GetTiles(area)];
        var result = combinations.Find(combination => combination.IsSuitable(pieces));
        var look = EffectManager.GetLook(pieces[0]);
        EffectManager.Show("tap", new Cue(slot.Transform.Position, look) { Scale = result == null ? .7f + .12f * area.Count : 1 });
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.TileBurst_Sound_ID + Math.Min((area.Count - 1) / 2, BurstSounds - 1));
        if (result == null)
        {
            HitAll(slot, area);
            yield break;
        }

        biEventMatch.CountMade(result.bombPrefabName);
        pieces.ForEach(static piece => piece.combinating = true);
        combinating = true;

        // That of the tapped tile, unless it goes with every colour.
        var color = area.Select(static cell => cell.color).FirstOrDefault(ItemColorUtils.IsPhysicalColor, ItemColor.Unknown);
        HitAll(slot, area);
        yield return Wait.For(Gathering.CombineAnimator(pieces, slot, Project.main.chip_mix_turnbig_time, Project.main.chip_mix_turnbig_gap));

        // The tiles are seen until the special piece is.
        pieces.ForEach(static piece => piece.Alive()?.Leave());
        if (FieldAssistant.main.Add<ISlotContent>(result.bombPrefabName, slot, color).Alive() is { } special)
        {
            pieces.ForEach(piece => piece.successor = special);
            Celebrate(special, .8f + .1f * combinations.Count - .2f * combinations.IndexOf(result));
        }
    }

    /// <summary>It may fall on at once, and takes its glory along.</summary>
    private static void Celebrate(ISlotContent special, float size)
    {
        special.animator?.Play("Add");
        special.StandOut(BirthTime);
        EffectManager.Show("special-made", new Cue(special.Node) { Scale = size });
        EffectManager.PlaySound(EffectRows.SpecialMade);
    }

    private static void HitAll(Slot first, List<Slot> area)
    {
        foreach (var cell in area)
        {
            cell.HitAndScore(HitReason.Matching, null, DelayACell * first.position.FourSideDistanceTo(cell.position));
        }
    }
}
