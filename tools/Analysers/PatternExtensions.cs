/*
 * Finds what a nested pattern looks at by climbing through its parents. Negations and combinations
 * pass the question up, a property pattern gives its member, and a positional one the tuple
 * element at its index: in "(a, b) is (_, null)" the null tests b.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Operations;

namespace Analysers;

internal static class PatternExtensions
{
    /// <summary>The expression that a pattern tests; null when that is unknown.</summary>
    public static IOperation? TestedValue(this IOperation pattern) => pattern.Parent switch
    {
        IIsPatternOperation test => test.Value,
        ISwitchExpressionArmOperation { Parent: ISwitchExpressionOperation choice } => choice.Value,
        IPatternCaseClauseOperation { Parent.Parent: ISwitchOperation choice } => choice.Value,
        IBinaryPatternOperation or INegatedPatternOperation => TestedValue(pattern.Parent),
        IPropertySubpatternOperation member => member.Member,
        IRecursivePatternOperation outer when TestedValue(outer) is ITupleOperation tuple =>
            tuple.Elements[outer.DeconstructionSubpatterns.IndexOf((IPatternOperation)pattern)],
        _ => null,
    };
}
