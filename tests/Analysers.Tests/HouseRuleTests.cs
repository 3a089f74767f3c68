/*
 * Holds the project's own Roslyn analysers to their rules by running them over snippets of C# that
 * are compiled in memory and never executed. A test hands an analyser and a snippet to Check,
 * which compiles the snippet, refuses one with compile errors, runs the analyser and compares the
 * reported lines with the marked ones. The unmarked lines matter as much as the marked: they pin
 * down what a rule has to let pass. Page carries a readme to the analyser, which the layer rule
 * needs for its table of folders.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Analysers.Tests;

/// <summary>Each line of a snippet that ends in "// no" must be reported, and no other line.</summary>
public class HouseRuleTests
{
    /// <summary>
    /// What decides is where a reference comes from. Fields, list elements and members such as
    /// Target count as kept; parameters, results of Alive or TryGet and the Partner marked Living
    /// count as fresh. Freshness ends at a yield, an await or inside a lambda: in Routine, "given
    /// == null" passes before Wait.Frame and is reported after it. Interfaces differ too: a test of
    /// an IPress for null is reported, one of an IDisposable isn't, though Piece implements both.
    /// Comparing two kept references, as in "_x == _all[0]", is no test for null and passes.
    /// </summary>
    [Fact]
    public Task Tests_that_overlook_destruction_are_forbidden_on_scene_objects_that_were_kept() => Check(new PresenceAnalyser(), """
        using System;
        using System.Collections.Generic;
        using System.Linq;
        using System.Threading.Tasks;
        using Ostrel.Routines;
        using Ostrel.Scenes;
        interface IPress { }
        class Piece : StageletBehaviour, IPress, IDisposable
        {
            public Scenode? Target;
            public IPress? Handler { get; set; }
            [Living] public Piece? Partner => null;
            public void Dispose() { }
        }
        class Snippets
        {
            Piece? _x;
            Scenode _y = new("a");
            List<Piece> _all = [];

            void Comparing()
            {
                _ = _x == null; // no
                _ = null != _x; // no
                _ = _x is null; // no
                _ = _x is not null; // no
                _ = _x is { }; // no
                _ = _x is { IsEnabled: true }; // no
                _ = _x is StageletBehaviour; // no
                _ = _x is Piece piece; // no
                _ = _x is not Piece; // no
                _ = _x is var anything;
                _ = (_x, _y) is (null, _); // no
                _ = new[] { _x } is [null]; // no
                _ = _x == _all[0];
            }

            void Reaching()
            {
                _x?.Destroy(); // no
                _ = _x?.ToString(); // no
                _ = _y ?? new Scenode("a"); // no
                _y ??= new Scenode("a"); // no
            }

            void Choosing(StageletBehaviour? given)
            {
                _ = _x switch
                {
                    null => 0, // no
                    _ => 2,
                };
                switch (_x)
                {
                    case null: // no
                        break;
                    default:
                        break;
                }
                _ = given switch { null => 0, Piece => 1, _ => 2 };
            }

            void Asking(Scenode y)
            {
                _ = _x.IsAlive() && _x.Handler.IsAlive();
                _x.Alive()?.Destroy();
                _ = _x.Alive() is { IsEnabled: true };
                _ = _x.Alive() is Piece piece;
                _ = _x.Alive()?.Target.Alive() ?? _y.Alive();
                _ = _x.Alive()?.Target?.Name; // no
                _ = _x.Alive() is { Target: null }; // no
                _ = (_x.Alive(), _y) is (not null, _);
                _ = _x.Alive() switch { null => 0, Piece => 1 };
                _ = (_x.Alive() as StageletBehaviour)?.ToString();
                _ = y.Get<Piece>().Partner?.Target;
                _ = y.TryGet<Piece>()?.Target;
                _ = y.TryFind("a/b") ?? new Scenode("b");
                _ = y.GetAll<Piece>().FirstOrDefault() == null;
                for (var above = y; above != null; above = above.Parent) { }
            }

            void Taking(Piece? given)
            {
                var (kept, living) = (_x, _x.Alive());
                _ = kept == null; // no
                _ = living == null;
                _ = given == null;
                given = _all.Find(one => one.IsEnabled);
                foreach (var one in _all)
                    _ = one == null; // no
                foreach (var one in _y.GetAll<Piece>())
                    _ = one == null;
                if (_x.Alive() is { } found)
                    _ = found == null;
                _all.RemoveAll(one => one == null); // no
                Action later = () => given?.Destroy(); // no
            }

            IEnumerator<Wait> Routine(Piece? given)
            {
                var found = _y.TryGet<Piece>();
                _ = given == null || found == null;
                yield return Wait.Frame;
                _ = given == null; // no
                _ = found == null; // no
                found = null;
                while (true)
                {
                    var next = _y.TryGet<Piece>();
                    _ = next == null;
                    yield return Wait.Frame;
                }
            }

            async Task Awaiting(Piece? given)
            {
                given?.Destroy();
                await Task.Yield();
                given?.Destroy(); // no
            }

            void Hidden<TPiece, TAny>(List<TPiece?> pieces, TPiece?[] some, TAny?[] any) where TPiece : Piece where TAny : class
            {
                _ = _x!.Handler == null; // no
                _ = _x!.Handler is Piece;
                _ = some[0] is null; // no
                some[0]?.Destroy(); // no
                _ = any[0] is null;
            }

            object? _thing;
            string? _text;
            IDisposable? _lock;

            void Others()
            {
                _ = _thing is Piece piece;
                _ = _thing is null;
                _ = _text?.Length ?? 0;
                _lock?.Dispose();
            }
        }
        """);

    /// <summary>
    /// Reported is static storage that can change after initialisation: a plain field, even one for
    /// each thread, a property with an automatic setter and an event without accessors of its own.
    /// Computed passes despite its setter, since nothing is stored behind it; First passes because
    /// it has no setter. A static readonly array passes as well, for the rule looks at the field
    /// and not at the elements.
    /// </summary>
    [Fact]
    public Task Static_state_is_forbidden() => Check(new StaticStateAnalyser(), """
        using System;
        class Snippets
        {
            const int Limit = 3;
            static readonly int[] Table = [1, 2];
            static int _count; // no
            [ThreadStatic] static int _countOfThread; // no
            static int Total { get; set; } // no
            static int First { get; } = 1;
            static int Computed { get => Limit; set => throw new Exception(); }
            static event Action? Changed; // no
            int _own;
            int Own { get; set; }
            event Action? OwnChanged;
            enum Kind { One }
        }
        """);

    /// <summary>
    /// Whisper shows that the call counts, not what the method does: it ends in Log.Error, but the
    /// compiler drops calls to it where DEBUG isn't defined. The same call passes in the try block,
    /// so the rule concerns the catch block alone, there including nested statements. Check defines
    /// no DEBUG when it parses, so the analyser must find a call that this compilation itself would
    /// leave out.
    /// </summary>
    [Fact]
    public Task Caught_errors_are_logged_in_every_build() => Check(new CaughtErrorAnalyser(), """
        using System;
        using System.Diagnostics;
        using Ostrel.Hosting;
        class Snippets
        {
            [Conditional("DEBUG")] static void Whisper(string text) => Log.Error(text);

            void Try(Action work)
            {
                try
                {
                    work();
                    Whisper("done");
                }
                catch (Exception error)
                {
                    Log.Error(error.Message);
                    Log.Debug(error.Message); // no
                    if (error is FormatException)
                        Whisper(error.Message); // no
                }
            }
        }
        """);

    /// <summary>
    /// The order of the rows is the rule: House stands below Ground, so Wall may inherit from
    /// Stone, while Ground may not touch House. The marked lines try the ways to do so: a
    /// constructor, a type argument, an enum as type and as value, and an extension method that
    /// never names its class. The using directive alone passes. Shed has no row, so its namespace
    /// is reported itself; Elsewhere lies outside Snippets and may use House.
    /// </summary>
    [Fact]
    public Task Folders_use_only_those_above_them_in_the_table() => Check(
        new LayerAnalyser(),
        """
        using System;
        using System.Collections.Generic;
        namespace Snippets.Ground
        {
            using Snippets.House;
            public class Stone { public static readonly int Size = 3; public event Action? Rolled; public void Roll() => Rolled?.Invoke(); }
            class Upwards
            {
                object? wall = new Snippets.House.Wall(); // no
                List<House.Wall>? walls; // no
                House.Colour colour = default; // no
                object? size = House.Colour.Red; // no
                object? tall = new Stone().Tall(); // no
            }
        }
        namespace Snippets.House
        {
            using Snippets.Ground;
            public class Wall : Stone { int size = Stone.Size; List<Wall>? others; public Wall() => Rolled += Roll; }
            public enum Colour { Red }
            public static class Heights { public static int Tall(this Stone stone) => Stone.Size; }
        }
        namespace Snippets.Shed { class Tool; } // no
        namespace Elsewhere { class Guest { Snippets.House.Wall? wall; } }
        """,
        """
        | folder | what lies in it |
        |---|---|
        | `Ground` | stones, never a `Wall` |
        | `House` | walls |
        """);

    /// <summary>
    /// The marker has to be the very end of its line, since a blank after it would hide it. Tests
    /// without a readme hand over an empty one.
    /// </summary>
    private static async Task Check(DiagnosticAnalyzer analyser, string source, string readme = "")
    {
        // The engine itself is among these, so that the rules can't lose sight of its names.
        var assemblies = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator);
        // A library needs no Main. Nullable annotations aren't switched on here, so each "?" on a
        // reference type gives a warning, which the next check lets pass.
        var compilation = CSharpCompilation.Create(
            "Snippets",
            [CSharpSyntaxTree.ParseText(source, cancellationToken: TestContext.Current.CancellationToken)],
            assemblies.Select(path => MetadataReference.CreateFromFile(path)),
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        // A name that can't be resolved would leave the analyser without a symbol to judge, and a
        // missing report would look like a fault in the rule. Here a misspelt snippet fails for
        // its own reason.
        Assert.Empty(compilation.GetDiagnostics(TestContext.Current.CancellationToken).Where(found => found.Severity == DiagnosticSeverity.Error));

        // Additional files are the way by which an analyser gets text that isn't source code.
        var options = new AnalyzerOptions([new Page(readme)]);
        // Only the analyser's own findings come back; the compiler's warnings aren't among them
        // and can't disturb the comparison.
        var found = await compilation.WithAnalyzers(ImmutableArray.Create(analyser), options).GetAnalyzerDiagnosticsAsync(TestContext.Current.CancellationToken);

        // Roslyn counts lines from 0, so its numbers serve directly as indices into this array.
        var lines = source.Split('\n');
        // Several findings on one line count once, and one that spans lines counts where it
        // starts. Findings come in no promised order, hence the sorting: in the snippet on static
        // state, 10, 5, 7, 6 would become 5, 6, 7, 10.
        var reported = found.Select(one => one.Location.GetLineSpan().StartLinePosition.Line).Distinct().Order();
        // Comparing texts instead of numbers makes a failure show the offending line. A missed
        // mark and a needless report both break the equality.
        Assert.Equal(lines.Where(line => line.EndsWith("// no")), reported.Select(line => lines[line]));
    }

    /// <summary>
    /// Lives in memory only, so a test can bring a table of its own.
    /// </summary>
    private sealed class Page(string text) : AdditionalText
    {
        public override string Path => "snippets/README.md";

        /// <summary>
        /// An empty readme gives a text of length 0, not null.
        /// </summary>
        public override SourceText GetText(CancellationToken cancellationToken = default) => SourceText.From(text);
    }
}
