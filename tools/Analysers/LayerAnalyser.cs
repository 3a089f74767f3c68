/*
 * Holds the folders of a project to the order in which its README lists them. When a compilation
 * starts, ReadOrder turns the table into a number for each folder, and both checks share that
 * dictionary and only read it, as they may run concurrently. CheckPlace reports types whose folder
 * has no row; Check reports names that lead to a folder further down. FolderOf tells both of them
 * which folder a symbol belongs to.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analysers;

/// <summary>
/// The folders of a project stand on one another where its README has a table of them: no folder may use what stands below it in that table.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LayerAnalyser : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor DownwardRule = new(
        "VEL003",
        "Folder uses what is built on top of it",
        "{0} is built on {1}, so {1} can't use '{2}': announce it and let {0} listen, or move what both need into {1} or a folder above it in the table",
        "House rules",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    private static readonly DiagnosticDescriptor UnknownRule = new(
        "VEL004",
        "Folder without a place in the order",
        "'{0}' has no row in the table of the project's README.md, which tells who may use it",
        "House rules",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [DownwardRule, UnknownRule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            // A project that doesn't pass its README.md to the compiler as an additional file is
            // not checked at all.
            if (start.Options.AdditionalFiles.FirstOrDefault(static file => Path.GetFileName(file.Path) == "README.md") is not { } page)
            {
                return;
            }

            var order = ReadOrder(page, start.CancellationToken);
            // A plain "new()" names no type, so it has to be looked at as a node of its own.
            start.RegisterSyntaxNodeAction(
                node => Check(node, order),
                SyntaxKind.IdentifierName,
                SyntaxKind.GenericName,
                SyntaxKind.ImplicitObjectCreationExpression);
            start.RegisterSymbolAction(symbol => CheckPlace(symbol, order), SymbolKind.NamedType);
        });
    }

    /// <summary>The folders that open the rows of the table, the ground first.</summary>
    private static Dictionary<string, int> ReadOrder(AdditionalText page, CancellationToken cancellation)
    {
        var order = new Dictionary<string, int>();
        foreach (var line in page.GetText(cancellation)!.Lines)
        {
            // A row such as "| `Core` | text |" splits into "| ", "Core" and " | text |". Headings
            // and rows whose first cell doesn't open with a backtick fail the test.
            var cells = line.ToString().Split('`');
            if (cells.Length > 2 && cells[0].Trim() == "|")
            {
                // The count before adding is the place: 0 for the first row, 1 for the second. A
                // folder may open one row only, as Add throws on a second.
                order.Add(cells[1], order.Count);
            }
        }

        return order;
    }

    private static void CheckPlace(SymbolAnalysisContext context, Dictionary<string, int> order)
    {
        // Types directly in the project's own namespace have no folder and need no row.
        if (FolderOf(context.Symbol) is { } folder && !order.ContainsKey(folder))
        {
            context.ReportDiagnostic(Diagnostic.Create(UnknownRule, context.Symbol.Locations[0], folder));
        }
    }

    private static void Check(SyntaxNodeAnalysisContext context, Dictionary<string, int> order)
    {
        var used = context.SemanticModel.GetSymbolInfo(context.Node, context.CancellationToken).Symbol;
        // A member counts as its containing type. A namespace has none, so using directives pass.
        var type = used as INamedTypeSymbol ?? used?.ContainingType;
        if (type is not null
            && context.ContainingSymbol is { } user
            && FolderOf(type) is { } usedFolder
            && FolderOf(user) is { } folder
            && order.TryGetValue(usedFolder, out int place)
            && order.TryGetValue(folder, out int own)
            && place > own)
        {
            context.ReportDiagnostic(Diagnostic.Create(DownwardRule, context.Node.GetLocation(), usedFolder, folder, type.Name));
        }
    }

    /// <summary>The part of the namespace after the project's own name; null for what is declared elsewhere.</summary>
    private static string? FolderOf(ISymbol symbol)
    {
        string? folder = null;
        // Walks outwards and remembers the last name passed. For App.Core.Files in the assembly
        // App it passes Files, then Core, and at App returns Core.
        for (var space = symbol.ContainingNamespace; space is { IsGlobalNamespace: false }; space = space.ContainingNamespace)
        {
            if (space.ContainingNamespace.IsGlobalNamespace)
            {
                return space.Name == symbol.ContainingAssembly?.Name ? folder : null;
            }

            folder = space.Name;
        }

        return null;
    }
}
