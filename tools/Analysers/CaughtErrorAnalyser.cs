/*
 * Warns of calls inside a catch clause to methods that bear ConditionalAttribute, such as
 * Debug.WriteLine, which the compiler leaves out where their symbol isn't defined. Check runs for
 * each invocation outside generated code and keeps no state, so it may run concurrently.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analysers;

/// <summary>What only development builds log, the players' builds swallow.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class CaughtErrorAnalyser : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "VEL005",
        "A caught error vanishes in some builds",
        "Not every build contains '{0}', and where it is missing nobody hears of the error: use 'Log.Error' or 'Log.Warning'",
        "House rules",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterOperationAction(Check, OperationKind.Invocation);
    }

    private static void Check(OperationAnalysisContext context)
    {
        var method = ((IInvocationOperation)context.Operation).TargetMethod;
        // The attribute is compared by its simple name, whatever its namespace.
        if (method.GetAttributes().Any(static attribute => attribute.AttributeClass?.Name == "ConditionalAttribute") && IsCatching(context.Operation))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), $"{method.ContainingType.Name}.{method.Name}"));
        }
    }

    /// <summary>
    /// Climbs to the root of the operation tree. A call in a lambda within the catch counts as
    /// well; one in the try or finally block doesn't, unless an outer catch surrounds it.
    /// </summary>
    private static bool IsCatching(IOperation operation) => operation.Parent is { } parent && (parent is ICatchClauseOperation || IsCatching(parent));
}
