using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analysers;

/// <summary>
/// A destroyed scene object equals null, but only <c>==</c> and <c>!=</c> know it. This forbids the tests that would take it for a living one.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class PresenceAnalyser : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "VEL001",
        "Test does not notice destroyed scene objects",
        "'{0}' takes a destroyed {1} for a living one: use 'x == null', or 'x.Alive()', which gives the object or a real null",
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
            if (start.Compilation.GetTypeByMetadataName("Ostrel.Scenes.SceneObject") is not { } sceneObject)
            {
                return;
            }

            start.RegisterOperationAction(
                operation => Check(operation, sceneObject),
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

    private static void Check(OperationAnalysisContext context, INamedTypeSymbol sceneObject)
    {
        if (IsQuestionOfKind(context.Operation, context.Compilation))
        {
            return;
        }

        var (test, value, type) = context.Operation switch
        {
            IConditionalAccessOperation access => ("?.", access.Operation, access.Operation.Type),
            ICoalesceOperation coalesce => ("??", coalesce.Value, coalesce.Value.Type),
            ICoalesceAssignmentOperation assignment => ("??=", assignment.Target, assignment.Target.Type),
            IIsTypeOperation isType => ("is", isType.ValueOperand, isType.ValueOperand.Type),
            IConstantPatternOperation { Value.ConstantValue: { HasValue: true, Value: null } } isNull => ("is null", TestedBy(isNull), isNull.InputType),
            IDeclarationPatternOperation { MatchesNull: false } declaration => ("is", TestedBy(declaration), declaration.InputType),
            ITypePatternOperation typePattern => ("is", TestedBy(typePattern), typePattern.InputType),
            IRecursivePatternOperation recursive => ("is { }", TestedBy(recursive), recursive.InputType),
            _ => default,
        };

        if (type is not null && IsSceneObject(type, sceneObject) && !IsAliveOrNull(value))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), test, type.Name));
        }
    }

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
        return input is not null && wanted is not null && !compilation.HasImplicitConversion(input, wanted);
    }

    private static bool IsSceneObject(ITypeSymbol type, INamedTypeSymbol sceneObject) => type is ITypeParameterSymbol parameter
        ? parameter.ConstraintTypes.Any(constraint => IsSceneObject(constraint, sceneObject))
        : SymbolEqualityComparer.Default.Equals(type, sceneObject) || (type.BaseType is { } parent && IsSceneObject(parent, sceneObject));

    /// <summary>
    /// Whether the value comes out of <c>Alive()</c>, one of the engine's searches, or a member marked as <c>[Living]</c>: these never give a
    /// destroyed object.
    /// </summary>
    private static bool IsAliveOrNull(IOperation? value) => value switch
    {
        IInstanceReferenceOperation => true,
        IPropertyReferenceOperation { Property: var property } => IsLiving(property),
        IInvocationOperation { TargetMethod: var method } =>
            method.Name == "Alive" || IsLiving(method) || (method.Name.StartsWith("Try", StringComparison.Ordinal) && method.ContainingType.Name == "Scenode"),
        IConversionOperation conversion => IsAliveOrNull(conversion.Operand),
        IConditionalAccessOperation access => IsAliveOrNull(access.WhenNotNull),
        ICoalesceOperation coalesce => IsAliveOrNull(coalesce.Value) && IsAliveOrNull(coalesce.WhenNull),
        _ => false,
    };

    private static bool IsLiving(ISymbol member) => member.GetAttributes().Any(static attribute => attribute.AttributeClass?.Name == "LivingAttribute");

    /// <summary>The expression that a pattern tests; null when that is unknown.</summary>
    private static IOperation? TestedBy(IOperation pattern) => pattern.Parent switch
    {
        IIsPatternOperation test => test.Value,
        ISwitchExpressionArmOperation { Parent: ISwitchExpressionOperation choice } => choice.Value,
        IPatternCaseClauseOperation { Parent.Parent: ISwitchOperation choice } => choice.Value,
        IBinaryPatternOperation or INegatedPatternOperation => TestedBy(pattern.Parent),
        IPropertySubpatternOperation member => member.Member,
        IRecursivePatternOperation outer when TestedBy(outer) is ITupleOperation tuple =>
            tuple.Elements[outer.DeconstructionSubpatterns.IndexOf((IPatternOperation)pattern)],
        _ => null,
    };
}
