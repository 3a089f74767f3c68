/*
 * Turns a sound block into one Track, or into several that differ in pitch if the head has a
 * "shift" option. ReadNotes handles each line below the head, in one of two ways: as a row of note
 * groups one after another, or, with "scatter", as that many single notes strewn over a span of
 * time.
 */
using Synth.Instruments;
using Synth.Mixing;

namespace Synth.Recipes;

/// <summary>Reads a sound effect: a head line and one line for each group of strokes.</summary>
public static class SoundRecipe
{
    public static IEnumerable<Track> Read(RecipeLine head, IReadOnlyList<RecipeLine> lines, RecipeBook book)
    {
        string name = head.Name;
        var kind = book.GetClass(head.Text("class", ""), head);
        string shifts = head.Text("shift", "");
        Track track = new(name, kind, [])
        {
            Length = head.Number("length", kind.Length),
            Hush = head.Number("hush", 0),
            Room = head.Number("room", .15),
            RoomSeconds = head.Number("size", .5),
            Drive = head.Number("drive", 0),
            Treble = head.Number("treble", 9000),
        };
        head.RefuseLeftovers();

        // Kept as an array, so that the lines are read only once: their options are gone after the
        // first reading, and all shifted tracks start from the same notes.
        Note[] notes = [.. lines.SelectMany(line => ReadNotes(name, line, book))];
        if (shifts == "")
        {
            return [track with { Notes = notes }];
        }

        // "shift=0,2" on a sound called step gives step_1 as written and step_2 two semitones
        // higher.
        return shifts.Split(',').Select((shift, index) => track with
        {
            Name = $"{name}_{index + 1}",
            Notes = [.. notes.Select(note => note with { Pitch = note.Pitch + head.ToNumber(shift) })],
        });
    }

    private static IEnumerable<Note> ReadNotes(string seed, RecipeLine line, RecipeBook book)
    {
        var instrument = book.GetInstrument(line.Keyword, line);
        // After the instrument come the start in seconds and the groups: "bell .1 C4+E4 G4"
        // strikes two notes together at .1 and then one more.
        double start = line.Words.Count > 1 ? line.ToNumber(line.Words[1]) : 0;
        string[] groups = line.Words.Count > 2 ? [.. line.Words.Skip(2)] : ["C4"];
        var every = line.Sweep("every", .08);
        double over = line.Number("over", .3);
        int scatter = (int)line.Number("scatter", 0);
        var gain = line.Sweep("gain", 1);
        (double panFrom, double panTo) = line.Pair("pan");
        // The pitch of 60 only fills the place; each note returned below gets its own.
        Note sample = new(instrument, start, 60)
        {
            Gate = line.Number("gate", .2),
            Ring = line.Number("ring", 1),
            Bend = line.Sweep("bend", 1),
        };
        line.RefuseLeftovers();

        int[][] pitches = [.. groups.Select(group => group.Split('+').Select(name => ReadPitch(name, line)).ToArray())];
        // Seeded from the recipe itself, so that the same line is strewn alike in each run.
        Dice dice = new(seed + line.Keyword + start);
        int[] scale = scatter > 0 ? Pitch.ScaleBetween(pitches[0][0], pitches[^1][0]) : [];
        int count = scatter > 0 ? scatter : pitches.Length;
        double at = start;
        for (int i = 0; i < count; i++)
        {
            // How far along the row a stroke is, from 0 to 1: five groups give 0, .25, .5, .75 and
            // 1. A scattered line starts with 0 and draws the rest; a single stroke stays at 0.
            double share = scatter > 0 && i > 0 ? dice.Share() : count > 1 ? (double)i / (count - 1) : 0;
            // The power of 1.4 crowds scattered strokes towards the start: a share of .5 lands at
            // .38 of the span. Gain moves by ratio, so "1>.25" is .5 halfway.
            var note = sample with
            {
                Start = scatter > 0 ? start + over * Math.Pow(share, 1.4) : at,
                Gain = gain.From * Math.Pow(gain.To / gain.From, share) * (scatter > 0 ? .7 + .3 * dice.Share() : 1),
                Pan = scatter > 0 ? dice.Swing() * .5 : panFrom + (panTo - panFrom) * share,
            };
            foreach (int pitch in scatter > 0 ? [scale[dice.Roll() % scale.Length]] : pitches[i])
            {
                yield return note with { Pitch = pitch };
            }

            // A row has one gap fewer than strokes, hence count - 2: "every=.1>.4" with four
            // groups gives gaps of .1, .2 and .4, and strokes at 0, .1, .3 and .7 after the start.
            at += every.From * Math.Pow(every.To / every.From, count > 2 ? (double)i / (count - 2) : 0);
        }
    }

    private static int ReadPitch(string name, RecipeLine line) =>
        Pitch.TryRead(name, out int pitch) ? pitch : throw line.Fault($"'{name}' is no note");
}
