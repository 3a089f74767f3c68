using Velmora.Tests.Household;

namespace Velmora.Benchmarks;

/// <summary>Evenings of two people with two machines and one server: whether each has the game that is his in the end. Those that go wrong are told line by line.</summary>
public sealed class FamilyEvenings : Benchmark
{
    private const int Steps = 40;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        int wrong = 0, questions = 0, needless = 0;
        var acts = LeftOut.Select(static name => Enum.Parse<FamilyAct>(name, ignoreCase: true)).Aggregate(FamilyAct.All, static (all, act) => all & ~act);
        var (first, end) = Seeds ?? (0, isQuick ? 20 : 1000);
        Parallel.For(first, end, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, seed =>
        {
            using var evening = new FamilyEvening(seed, acts);
            evening.Play(Steps);
            evening.End();
            Interlocked.Add(ref questions, evening.Questions);
            Interlocked.Add(ref needless, evening.NeedlessQuestions);
            if (evening.Faults.Count + evening.NeedlessQuestions > 0)
            {
                Interlocked.Increment(ref wrong);
                Console.Error.WriteLine($"Evening {seed}:\n{string.Join('\n', evening.Story)}\n");
            }
        });

        yield return new Figure("family.evenings", end - first, "played");
        yield return new Figure("family.evenings-wrong", wrong, "wrong");
        yield return new Figure("family.questions", questions, "asked");
        yield return new Figure("family.questions-needless", needless, "asked");
    }
}
