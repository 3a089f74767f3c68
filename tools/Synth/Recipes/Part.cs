/*
 * Holds one part line of a section and turns its bars into notes. The constructor reads and checks
 * all options once; Play can then be called for each place where the section stands in the form,
 * as it changes no state. Play walks bars and cells, asks the caller for the chord at each beat,
 * and lets Pitches turn the cell into note numbers.
 */
using Synth.Instruments;

namespace Synth.Recipes;

/// <summary>What one instrument plays in a section. Its bars repeat until the section is full.</summary>
public sealed class Part
{
    private readonly RecipeLine _line;
    private readonly Instrument _instrument;
    private readonly int _from;
    private readonly double _gain, _pan, _strum, _ring, _legato, _swell;

    public Part(RecipeLine line, RecipeBook book)
    {
        _line = line;
        _instrument = book.GetInstrument(line.Keyword, line);
        Name = line.Text("name", line.Keyword);
        if (!Pitch.TryRead(line.Text("from", "C4"), out _from))
        {
            throw line.Fault("from takes a note");
        }

        _gain = line.Number("gain", .6);
        _pan = line.Number("pan", 0);
        _strum = line.Number("strum", 0);
        _ring = line.Number("ring", 1);
        _legato = line.Number("legato", 1);
        _swell = line.Number("swell", 1);
        line.RefuseLeftovers();
        // Play takes the bar number modulo the count of bars, which must not be zero.
        if (line.Bars.Length == 0)
        {
            throw line.Fault("a part needs bars");
        }
    }

    public string Name { get; }

    /// <param name="chordAt">The chord at a beat of this section.</param>
    public IEnumerable<Note> Play(int bars, int beats, double beatSeconds, double swing, double start, Func<double, Chord> chordAt)
    {
        for (int bar = 0; bar < bars; bar++)
        {
            string[] cells = _line.Bars[bar % _line.Bars.Length].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // The number of cells sets their length: 8 cells in a bar of 4 beats last half a beat
            // each, 3 cells 1.33 beats each.
            double cell = (double)beats / cells.Length;
            // Grows by equal ratios from bar to bar: gain .6 and swell 2 over 5 bars give .6 at
            // first, .85 in the middle and 1.2 at the end. Math.Max keeps a single bar from
            // dividing by zero; it plays at the plain gain.
            double loudness = _gain * Math.Pow(_swell, (double)bar / Math.Max(1, bars - 1));
            for (int i = 0; i < cells.Length; i++)
            {
                if (cells[i] is "-" or ".")
                {
                    continue;
                }

                // Each "-" directly after a cell prolongs it, so "a - - ." holds a for three
                // cells. The count ends with the bar; a "-" that opens the next bar prolongs
                // nothing.
                int length = 1 + cells.Skip(i + 1).TakeWhile(next => next == "-").Count();
                double beat = bar * beats + i * cell;
                // Only cells of exactly half a beat swing, and of these every second one: swing .3
                // delays it by .15 beats.
                double late = cell == .5 && i % 2 == 1 ? swing * cell : 0;
                string token = cells[i].TrimEnd('!', '?');
                double accent = cells[i].EndsWith('!') ? 1.15 : cells[i].EndsWith('?') ? .65 : 1;
                int order = 0;
                foreach (int pitch in Pitches(token, chordAt(beat)))
                {
                    yield return new Note(_instrument, start + (beat + late) * beatSeconds + order++ * _strum, pitch)
                    {
                        Gain = loudness * accent,
                        Gate = length * cell * beatSeconds * _legato,
                        Pan = _pan,
                        Ring = _ring,
                    };
                }
            }
        }
    }

    /// <summary>A cell is x (a stroke), 1 or 5 (bass or fifth), a to h (chord notes upwards), * (the whole chord), or notes such as C5+E5.</summary>
    private IEnumerable<int> Pitches(string token, Chord chord) => token switch
    {
        "x" => [_from],
        "1" => [chord.Bass(_from)],
        "5" => [chord.Fifth(_from)],
        "8" => [chord.Bass(_from) + 12],
        "*" => chord.All(_from),
        [>= 'a' and <= 'h'] => [chord.Voice(token[0] - 'a', _from)],
        _ => token.Split('+').Select(name => Pitch.TryRead(name, out int pitch) ? pitch : throw _line.Fault($"unknown cell '{name}'")),
    };
}
