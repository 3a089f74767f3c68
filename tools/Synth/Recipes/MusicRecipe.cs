/*
 * Turns a music block into one looping Track. ReadSections first gathers the sections and the
 * form; Read then walks the form, lets each part of a section play from the running start time,
 * and moves that time on by the section's length. Since the form is looked up only after the whole
 * block has been read, it may stand above the sections it names. Small shifts of time and gain are
 * laid over the notes at the end, and the final start time becomes the loop's length.
 */
using Synth.Instruments;
using Synth.Mixing;

namespace Synth.Recipes;

/// <summary>Reads a piece of music: sections of chords and parts, and the form, which is the order in which they sound.</summary>
public static class MusicRecipe
{
    // No two strokes in a row quite alike, yet few enough kinds that each is worked out only once.
    private static readonly double[] Touches = [.93, 1, 1.07];

    /// <summary>
    /// Both lists are changed while the block is being read: the lines after a section line fill or
    /// alter them in place.
    /// </summary>
    private sealed record Section(List<Chord[]> Chords, List<Part> Parts);

    public static Track Read(RecipeLine head, IReadOnlyList<RecipeLine> lines, RecipeBook book)
    {
        string name = head.Name;
        double beatSeconds = 60 / head.Number("tempo", 90), swing = head.Number("swing", 0), human = head.Number("human", .004);
        int beats = (int)head.Number("beats", 4);
        Track track = new(name, book.GetClass("music", head), [])
        {
            Room = head.Number("room", .3),
            RoomSeconds = head.Number("size", 1.6),
            Drive = head.Number("drive", 0),
            Treble = head.Number("treble", 8000),
        };
        // Must follow the last option read from the head, because reading an option is what
        // removes it.
        head.RefuseLeftovers();

        (var sections, string[] form) = ReadSections(lines, book);
        List<Note> notes = [];
        double start = 0;
        foreach (string word in form)
        {
            if (!sections.TryGetValue(word, out var section))
            {
                throw head.Fault($"the form asks for '{word}', which is no section");
            }

            // Chords share their bar evenly. With 4 beats and two chords in each bar, beat 6.5
            // falls into bar 1 at 2.5 beats, and 2.5 * 2 / 4 = 1.25 picks the second chord.
            Chord ChordAt(double beat)
            {
                var bar = section.Chords[(int)(beat / beats)];
                return bar[(int)(beat % beats * bar.Length / beats)];
            }

            foreach (var part in section.Parts)
            {
                notes.AddRange(part.Play(section.Chords.Count, beats, beatSeconds, swing, start, ChordAt));
            }

            // Counted from the chords, not from the notes: 8 bars of 4 beats at tempo 120 take 8 *
            // 4 * .5 = 16 seconds, even if the parts rest at the end.
            start += section.Chords.Count * beats * beatSeconds;
        }

        Dice dice = new(name);
        return track with
        {
            LoopSeconds = start,
            Notes = [.. notes.Select(note => note with { Start = note.Start + dice.Swing() * human, Gain = note.Gain * Touches[dice.Roll() % 3] })],
        };
    }

    private static (Dictionary<string, Section> Sections, string[] Form) ReadSections(IReadOnlyList<RecipeLine> lines, RecipeBook book)
    {
        Dictionary<string, Section> sections = [];
        Section? section = null;
        string[] form = [];
        foreach (var line in lines)
        {
            if (line.Keyword == "form")
            {
                form = [.. line.Words.Skip(1)];
            }
            else if (line.Keyword == "section")
            {
                string like = line.Text("like", "");
                if (like == "")
                {
                    section = new([], []);
                }
                else if (sections.TryGetValue(like, out var model))
                {
                    // Copies the lists, so that later lines change this section and leave its
                    // model as it was. The chords and parts themselves are shared.
                    section = new([.. model.Chords], [.. model.Parts]);
                }
                else
                {
                    throw line.Fault($"no section '{like}' above");
                }

                sections[line.Words[1]] = section;
                line.RefuseLeftovers();
            }
            else if (section == null)
            {
                throw line.Fault("this belongs into a section");
            }
            else if (line.Keyword == "chords")
            {
                // A chords line replaces what was there, which lets a section made with "like"
                // bring its own harmony and keep the parts.
                section.Chords.Clear();
                foreach (string bar in line.Bars)
                {
                    section.Chords.Add([.. bar.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(chord => new Chord(chord, line))]);
                }
            }
            else if (line.Keyword == "without")
            {
                section.Parts.RemoveAll(part => line.Words.Contains(part.Name));
            }
            else
            {
                Part part = new(line, book);
                // A part takes the place of an earlier one of the same name. Two lines for one
                // instrument therefore need different "name" options to sound together.
                section.Parts.RemoveAll(old => old.Name == part.Name);
                section.Parts.Add(part);
            }
        }

        return (sections, form);
    }
}
