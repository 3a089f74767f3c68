using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Analysers.Tests;

/// <summary>Each line of a snippet that ends in "// no" must be reported, and no other line.</summary>
public class HouseRuleTests
{
    [Fact]
    public Task Tests_that_overlook_destruction_are_forbidden_on_scene_objects() => Check(new PresenceAnalyser(), """
        using Ostrel.Scenes;
        class Piece : StageletBehaviour { public Scenode? Target; public IEveryFrame? Ticker; [Living] public Piece? Partner => null; }
        class Snippets
        {
            void Comparing(Piece? x, Scenode y)
            {
                _ = x == null || x != null;
                _ = x is null; // no
                _ = x is not null; // no
                _ = x is { }; // no
                _ = x is { IsEnabled: true }; // no
                _ = x is StageletBehaviour; // no
                _ = x is Piece piece; // no
                _ = x is not Piece; // no
                _ = x is var anything;
                _ = (x, y) is (null, _); // no
                _ = new[] { x } is [null]; // no
            }

            void Reaching(Piece? x, Scenode? y)
            {
                x?.Destroy(); // no
                _ = x?.ToString(); // no
                _ = y ?? new Scenode("a"); // no
                y ??= new Scenode("a"); // no
                y = x == null ? null : x.Target;
            }

            void Choosing(StageletBehaviour? x)
            {
                _ = x switch
                {
                    null => 0, // no
                    Piece => 1,
                    _ => 2,
                };
                switch (x)
                {
                    case null: // no
                        break;
                    case Piece piece:
                        break;
                    default:
                        break;
                }
            }

            void Alive(Piece? x, Scenode? y)
            {
                x.Alive()?.Destroy();
                _ = x.Alive() is { IsEnabled: true };
                _ = x.Alive() is Piece piece;
                _ = x.Alive() is not null;
                _ = x.Alive()?.Target.Alive() ?? y.Alive();
                _ = x.Alive()?.Target?.Name; // no
                _ = x.Alive() is { Target: null }; // no
                _ = (x.Alive(), y) is (not null, _);
                _ = y!.Get<Piece>().Partner is null;
                _ = y!.Get<Piece>().Partner?.Target;
                _ = x.Alive() switch { null => 0, Piece => 1 };
                _ = (x.Alive() as StageletBehaviour)?.ToString();
                _ = y!.TryGet<Piece>()?.Target;
                _ = y!.TryFind("a/b") ?? new Scenode("b");
            }

            void Generic<TPiece, TAny>(TPiece? x, TAny? y) where TPiece : Piece where TAny : class
            {
                _ = x is null; // no
                x?.Destroy(); // no
                _ = y is null;
                _ = y?.ToString();
            }

            void Others(object? thing, string? text, Piece x)
            {
                _ = thing is Piece piece;
                _ = thing is null;
                _ = text?.Length ?? 0;
                _ = x.Ticker is null;
            }
        }
        """);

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

    private static async Task Check(DiagnosticAnalyzer analyser, string source, string readme = "")
    {
        // The engine itself is among these, so that the rules can't lose sight of its names.
        var assemblies = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator);
        var compilation = CSharpCompilation.Create(
            "Snippets",
            [CSharpSyntaxTree.ParseText(source, cancellationToken: TestContext.Current.CancellationToken)],
            assemblies.Select(path => MetadataReference.CreateFromFile(path)),
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        Assert.Empty(compilation.GetDiagnostics(TestContext.Current.CancellationToken).Where(found => found.Severity == DiagnosticSeverity.Error));

        var options = new AnalyzerOptions([new Page(readme)]);
        var found = await compilation.WithAnalyzers(ImmutableArray.Create(analyser), options).GetAnalyzerDiagnosticsAsync(TestContext.Current.CancellationToken);

        var lines = source.Split('\n');
        var reported = found.Select(one => one.Location.GetLineSpan().StartLinePosition.Line).Distinct().Order();
        Assert.Equal(lines.Where(line => line.EndsWith("// no")), reported.Select(line => lines[line]));
    }

    private sealed class Page(string text) : AdditionalText
    {
        public override string Path => "snippets/README.md";

        public override SourceText GetText(CancellationToken cancellationToken = default) => SourceText.From(text);
    }
}
