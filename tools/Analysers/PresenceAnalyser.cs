/*
 * Warns where a language test for null or type would take a destroyed scene object for a living
 * one. Check runs for each kind of operation registered below, passes over questions about what an
 * object is, and reads from the rest the tested value and its type. It reports only if SceneTypes
 * holds the type for a possible scene object and Lifetime finds that the value may be over.
 * TestedValue supplies the value for patterns, which don't hold it themselves.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analysers;

/// <summary>
/// A scene object that was kept may have been destroyed since, and no test of the language notices that: whoever keeps one asks <c>Alive()</c>.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class PresenceAnalyser : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "VEL001",
        "Test does not notice destroyed scene objects",
        "'{0}' takes a destroyed {1} for a living one: ask 'x.IsAlive()', or 'x.Alive()', which gives the object or null",
        "House rules",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            // A compilation in which the scene types can't be read has nothing to check, so no
            // action is registered.
            if (SceneTypes.TryRead(start.Compilation) is not { } types)
            {
                return;
            }

            // These kinds and the arms of the switch in Check belong together: a kind missing here
            // never reaches its arm, and one without an arm is never reported.
            start.RegisterOperationAction(
                operation => Check(operation, types),
                OperationKind.Binary,
                OperationKind.ConditionalAccess,
                OperationKind.Coalesce,
                OperationKind.CoalesceAssignment,
                OperationKind.IsType,
                OperationKind.ConstantPattern,
                OperationKind.DeclarationPattern,
                OperationKind.TypePattern,
                OperationKind.RecursivePattern);
        });
    }

    private static void Check(OperationAnalysisContext context, SceneTypes types)
    {
        if (IsQuestionOfKind(context.Operation, context.Compilation))
        {
            return;
        }

        // Gives the text for the message, the value and its static type. Anything else, such as "a
        // < b", "is 5" or a "var" pattern, which also matches null, falls to the default, whose
        // null type ends the check.
        var (test, value, type) = context.Operation switch
        {
            IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals } equals when ComparedWithNull(equals) is { } compared => ("== null", compared, compared.Type),
            IBinaryOperation { OperatorKind: BinaryOperatorKind.NotEquals } differs when ComparedWithNull(differs) is { } compared => ("!= null", compared, compared.Type),
            IConditionalAccessOperation access => ("?.", access.Operation, access.Operation.Type),
            ICoalesceOperation coalesce => ("??", coalesce.Value, coalesce.Value.Type),
            ICoalesceAssignmentOperation assignment => ("??=", assignment.Target, assignment.Target.Type),
            IIsTypeOperation isType => ("is", isType.ValueOperand, isType.ValueOperand.Type),
            IConstantPatternOperation { Value.ConstantValue: { HasValue: true, Value: null } } isNull => ("is null", isNull.TestedValue(), isNull.InputType),
            IDeclarationPatternOperation { MatchesNull: false } declaration => ("is", declaration.TestedValue(), declaration.InputType),
            ITypePatternOperation typePattern => ("is", typePattern.TestedValue(), typePattern.InputType),
            IRecursivePatternOperation recursive => ("is { }", recursive.TestedValue(), recursive.InputType),
            _ => default,
        };

        // A value that TestedValue couldn't find is null, which Lifetime takes as possibly over,
        // so the type alone then decides.
        if (type is not null && types.MayBeSceneObject(type) && Lifetime.MayBeOver(value))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), test, type.Name));
        }
    }

    /// <summary>
    /// Null may stand on either side. In "null == null" the compared operand has no type, so
    /// nothing is reported.
    /// </summary>
    private static IOperation? ComparedWithNull(IBinaryOperation comparison) =>
        IsNull(comparison.RightOperand) ? Unwrap(comparison.LeftOperand)
        : IsNull(comparison.LeftOperand) ? Unwrap(comparison.RightOperand)
        : null;

    private static bool IsNull(IOperation operand) => operand.ConstantValue is { HasValue: true, Value: null };

    /// <summary>
    /// Comparing with null can convert the operand implicitly, for instance to object, which would
    /// hide the scene type. A cast that was written out stays, and its type counts.
    /// </summary>
    private static IOperation Unwrap(IOperation operand) => operand is IConversionOperation { IsImplicit: true } conversion ? conversion.Operand : operand;

    /// <summary>Whether it asks what something is, not whether it is there.</summary>
    private static bool IsQuestionOfKind(IOperation operation, Compilation compilation)
    {
        var (input, wanted) = operation switch
        {
            IIsTypeOperation isType => (isType.ValueOperand.Type, isType.TypeOperand),
            IDeclarationPatternOperation { MatchesNull: false } declaration => (declaration.InputType, declaration.MatchedType),
            ITypePatternOperation typePattern => (typePattern.InputType, typePattern.MatchedType),
            IRecursivePatternOperation recursive => (recursive.InputType, recursive.MatchedType),
            _ => default,
        };
        // "button is Button" always fits the type and so only asks for null: it is checked. "node
        // is Button", where Button derives from the type of node, has no implicit conversion and
        // asks for the kind: it is passed over. Comparisons and "is null" have no wanted type and
        // are checked.
        return input is not null && wanted is not null && !compilation.HasImplicitConversion(input, wanted);
    }
}
