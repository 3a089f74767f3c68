using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analysers;

/// <summary>Games run side by side in one process, so what a game remembers belongs to that game and not to a class.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class StaticStateAnalyser : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "VEL002",
        "Writable static state",
        "'{0}' is shared by all games in the process: make it readonly, or keep it in a 'PerGame<T>' of the running game",
        "House rules",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterSymbolAction(CheckMembers, SymbolKind.NamedType);
    }

    private static void CheckMembers(SymbolAnalysisContext context)
    {
        foreach (var member in ((INamedTypeSymbol)context.Symbol).GetMembers().Where(IsWritableState))
        {
            // The field behind an automatic property has no place of its own.
            var named = (member as IFieldSymbol)?.AssociatedSymbol ?? member;
            context.ReportDiagnostic(Diagnostic.Create(Rule, named.Locations[0], named.Name));
        }
    }

    private static bool IsWritableState(ISymbol member) => member.IsStatic && member switch
    {
        IFieldSymbol field => !field.IsReadOnly && !field.IsConst,
        IEventSymbol { IsAbstract: false, AddMethod.IsImplicitlyDeclared: true } => true,
        _ => false,
    };
}
