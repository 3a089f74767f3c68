/*
 * Judges whether an expression may hold an object that was destroyed since it was fetched;
 * PresenceAnalyser warns only then. MayBeOver goes from a value back to its origins: constants,
 * "this" and new objects are living, properties and methods only with the Living attribute, and
 * conversions or choices pass the question to their operands. Parameters are left to Waits; locals
 * are also judged by all that FindSources finds. What it doesn't know counts as possibly over, so
 * a kind of operation without an arm leads to a warning.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Operations;

namespace Analysers;

/// <summary>Tells values that were kept over time, and so may have been destroyed, from those that were living a moment ago.</summary>
internal static class Lifetime
{
    /// <summary>
    /// Starts with no variable followed. A local already in the list answers false, which ends
    /// circles: with a = b and b = a the list grows from [] to [a] to [a, b], and the second a
    /// stops there. The verdict then rests on the other sources.
    /// </summary>
    public static bool MayBeOver(IOperation? value) => MayBeOver(value, []);

    /// <param name="value">Null stands for what can't be followed.</param>
    /// <param name="followed">The variables that led here.</param>
    private static bool MayBeOver(IOperation? value, ISymbol[] followed) => value switch
    {
        null => true,
        { ConstantValue.HasValue: true } or IInstanceReferenceOperation or IObjectCreationOperation or IThrowOperation => false,
        IPropertyReferenceOperation { Property: var property } => !IsLiving(property),
        IInvocationOperation { TargetMethod.ContainingType.Name: nameof(Enumerable) } pick => MayBeOver(pick.Arguments[0].Value, followed),
        IInvocationOperation { TargetMethod: var method } => !IsLiving(method),
        IConversionOperation conversion => MayBeOver(conversion.Operand, followed),
        IAssignmentOperation assignment => MayBeOver(assignment.Value, followed),
        IConditionalAccessOperation access => MayBeOver(access.WhenNotNull, followed),
        ICoalesceOperation coalesce => MayBeOver(coalesce.Value, followed) || MayBeOver(coalesce.WhenNull, followed),
        IConditionalOperation choice => MayBeOver(choice.WhenTrue, followed) || MayBeOver(choice.WhenFalse, followed),
        ISwitchExpressionOperation choice => choice.Arms.Any(arm => MayBeOver(arm.Value, followed)),
        IParameterReferenceOperation { Parameter: var parameter } => Waits.MayLieBetween(parameter, value),
        ILocalReferenceOperation { Local: var local } when followed.Contains(local, SymbolEqualityComparer.Default) => false,
        ILocalReferenceOperation { Local: var local } => Waits.MayLieBetween(local, value)
            || FindSources(local, value).Any(source => MayBeOver(source, [.. followed, local])),
        _ => true,
    };

    /// <summary>
    /// Goes by the attribute's simple name, so it may be declared in any namespace.
    /// </summary>
    private static bool IsLiving(ISymbol member) => member.GetAttributes().Any(static attribute => attribute.AttributeClass?.Name == "LivingAttribute");

    /// <summary>All that a variable is given. What a pattern puts into one has just been tested.</summary>
    private static IEnumerable<IOperation?> FindSources(ILocalSymbol local, IOperation use)
    {
        // Searches the whole tree around the use, so assignments further down count too; in a loop
        // they may have run before. A variable set by a pattern matches no case and yields
        // nothing, which leaves Waits alone to decide.
        foreach (var operation in use.GetRoot().Descendants())
        {
            switch (operation)
            {
                case IVariableDeclaratorOperation { Initializer: { } first } when Names(operation, local):
                    yield return first.Value;
                    break;
                // An item is judged like the collection it comes from.
                case IForEachLoopOperation loop when loop.LoopControlVariable.DescendantsAndSelf().Any(part => Names(part, local)):
                    yield return loop.Collection;
                    break;
                case IAssignmentOperation assignment when Names(assignment.Target, local):
                    yield return assignment.Value;
                    break;
                // A deconstruction is an assignment too, but its target is a tuple, which Names
                // doesn't match, so it gets past the case above.
                case IDeconstructionAssignmentOperation several when several.Target.Descendants().Any(part => Names(part, local)):
                    yield return FindSource(several, local);
                    break;
                // Through ref or out the called method may put anything into the variable, so the
                // source is unknown.
                case IArgumentOperation { Parameter.RefKind: not RefKind.None } argument when argument.Value.DescendantsAndSelf().Any(part => Names(part, local)):
                    yield return null;
                    break;
                default:
                    break;
            }
        }
    }

    private static IOperation? FindSource(IDeconstructionAssignmentOperation several, ILocalSymbol local)
    {
        // For "var (a, b) = (x, y)" the declaration and a conversion around the values are taken
        // off first; b is then at index 1 and gives y. If the right side is no tuple literal, such
        // as a call, the source is unknown.
        var target = several.Target is IDeclarationExpressionOperation declaration ? declaration.Expression : several.Target;
        var value = several.Value is IConversionOperation conversion ? conversion.Operand : several.Value;
        return (target, value) is (ITupleOperation targets, ITupleOperation values)
            ? values.Elements[targets.Elements.ToList().FindIndex(one => one.DescendantsAndSelf().Any(part => Names(part, local)))]
            : null;
    }

    private static bool Names(IOperation operation, ILocalSymbol local) => SymbolEqualityComparer.Default.Equals(local, operation switch
    {
        ILocalReferenceOperation reference => reference.Local,
        IVariableDeclaratorOperation declarator => declarator.Symbol,
        _ => null,
    });
}
