using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Operations;

namespace Analysers;

/// <summary>Where time passes between the lines of a method.</summary>
internal static class Waits
{
    /// <summary>
    /// Whether time may have passed since a variable got its value: a routine or an <c>await</c> has waited, or a callback that was handed out
    /// is only now being called.
    /// </summary>
    public static bool MayLieBetween(ISymbol variable, IOperation use)
    {
        var function = use.Parent;
        while (function is not (null or IAnonymousFunctionOperation or ILocalFunctionOperation))
        {
            function = function.Parent;
        }

        // What a callback is given comes out of a list, as a rule, and lists are kept.
        if (function is IAnonymousFunctionOperation callback
            && (variable is IParameterSymbol || !SymbolEqualityComparer.Default.Equals(callback.Symbol, variable.ContainingSymbol)))
        {
            return true;
        }

        int start = variable.DeclaringSyntaxReferences.FirstOrDefault()?.Span.End ?? 0;
        return (function ?? use.GetRoot()).Descendants().Any(wait => wait.Kind is OperationKind.YieldReturn or OperationKind.Await
            && wait.Syntax.SpanStart > start
            && (wait.Syntax.Span.End <= use.Syntax.SpanStart || AreInOneLoop(wait, use, start)));
    }

    public static IOperation GetRoot(this IOperation operation) => operation.Parent is { } parent ? parent.GetRoot() : operation;

    /// <summary>Whether a loop that begins after the variable holds both, so that the wait also comes before the next use.</summary>
    private static bool AreInOneLoop(IOperation wait, IOperation use, int start)
    {
        for (var around = wait.Parent; around is not null; around = around.Parent)
        {
            if (around is ILoopOperation && around.Syntax.SpanStart > start && around.Syntax.Span.Contains(use.Syntax.Span))
            {
                return true;
            }
        }

        return false;
    }
}
