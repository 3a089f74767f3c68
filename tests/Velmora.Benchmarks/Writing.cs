/*
 * Times the opening of the machine's fonts, then the layout of one sentence set again and again,
 * then that of syllables that are new each round. The fonts are opened and waited for before the
 * layouts, so that their loading stays out of those figures.
 */
using Ostrel.Desktop;
using Ostrel.Resources;
using Ostrel.Text;
using Ostrel.Windowless;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>Setting texts, in the game's own letters and in such that only the machine's fonts have.</summary>
public sealed class Writing : Benchmark
{
    private const string Sentence = "All progress on this device will be deleted. You can load it again when you connect some day...";

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        int times = isQuick ? 9 : 60;
        yield return new Figure("text.open-system-fonts-ms", Time(times, static () => SystemFonts.OpenAll().Wait()), "ms");

        using var game = new WindowlessGame(ContentLocation.Find());
        game.Host.Device.Fonts = SystemFonts.OpenAll();
        game.Host.Device.Fonts.Wait();
        VelmoraGame.Prepare();
        var style = new TextStyle(FontBook.TryGet(FontBook.Default)!, 34) { Wraps = true };
        var layout = new TextLayout();
        // Time gives milliseconds; times 1000 they are microseconds, so 0.05 becomes 50.
        yield return new Figure("text.96-letters-us", Time(times * 100, () => layout.Set(Sentence, style, 500)) * 1000, "µs");

        // Moves on by 100 each round, so that no round meets letters already set. Sixty rounds use
        // 6,000 of the 11,172 syllables that follow one another from here.
        int syllable = '가';
        yield return new Figure("text.100-new-syllables-ms", Time(times, () =>
        {
            layout.Set(string.Concat(Enumerable.Range(syllable, 100).Select(letter => (char)letter)), style, 500);
            syllable += 100;
        }), "ms");
    }
}
