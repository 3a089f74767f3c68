using Ostrel.Desktop;

namespace Velmora.Benchmarks;

/// <summary>Two colour bombs in the midst of hydrants, which drink what goes and then fire all at once, and of crates full of soda.</summary>
public sealed class Soaking : Benchmark
{
    private const string Board = """
        S  &      S      &      Wr3LUR S      &      S &
        &  &      &      &      Wg3LUR &      &      & &
        r  Wb3LUR g      b      r      g      b      r Wr3LUR
        S  &      r      Wr3LUR g      Wg3LUR b      S &
        &  &      b      g      Cr     Cb     g      & &
        S  &      r      Wb3LUR b      Wr3LUR r      S &
        &  &      g      b      r      g      b      & &
        S  &      S      &      Wg3LUR S      &      S &
        &  &      &      &      Wb3LUR &      &      & &
        """;

    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var card = GraphicsCard.OpenHidden();
        yield return new Figure("pieces.worst-frame-ms", Playing.FindDearestFrame(card, isQuick, static () => Boards.Read(Board, "SodaBottle all")), "ms");
    }
}
