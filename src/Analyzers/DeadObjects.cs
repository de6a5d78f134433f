using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

/// <summary>
/// A destroyed scene object equals null, but ?., ??, is null and their like cannot know that. On kept references
/// (fields, properties, elements of lists) they are errors. What a call has just returned is alive or really null.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DeadObjects : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new("VODRA1", "Destroyed objects are not null to this operator",
        "'{0}' may have been destroyed, which '{1}' does not see: test it with == null or if (x)", "Life", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxNodeAction(c => Check(c, ((ConditionalAccessExpressionSyntax)c.Node).Expression, "?."), SyntaxKind.ConditionalAccessExpression);
        context.RegisterSyntaxNodeAction(c => Check(c, ((BinaryExpressionSyntax)c.Node).Left, "??"), SyntaxKind.CoalesceExpression);
        context.RegisterSyntaxNodeAction(c => Check(c, ((AssignmentExpressionSyntax)c.Node).Left, "??="), SyntaxKind.CoalesceAssignmentExpression);
        context.RegisterSyntaxNodeAction(CheckPattern, SyntaxKind.IsPatternExpression);
    }

    static void CheckPattern(SyntaxNodeAnalysisContext context)
    {
        var test = (IsPatternExpressionSyntax)context.Node;
        var pattern = test.Pattern is UnaryPatternSyntax not ? not.Pattern : test.Pattern;
        bool onlyNull = pattern is ConstantPatternSyntax { Expression: LiteralExpressionSyntax { RawKind: (int)SyntaxKind.NullLiteralExpression } }
            || pattern is RecursivePatternSyntax { Type: null, PositionalPatternClause: null };
        if (onlyNull) Check(context, test.Expression, "is " + test.Pattern);
    }

    static void Check(SyntaxNodeAnalysisContext context, ExpressionSyntax expression, string by)
    {
        while (expression is ParenthesizedExpressionSyntax inner) expression = inner.Expression;
        var info = context.SemanticModel.GetSymbolInfo(expression, context.CancellationToken);
        if (info.Symbol is not (IFieldSymbol or IPropertySymbol) && expression is not ElementAccessExpressionSyntax) return;
        for (var type = context.SemanticModel.GetTypeInfo(expression, context.CancellationToken).Type; type != null; type = type.BaseType)
        {
            // assets are shared and stay
            if (type.ContainingNamespace is not { Name: "Engine", ContainingNamespace.IsGlobalNamespace: true } || type.Name is not ("Component" or "GameObject")) continue;
            context.ReportDiagnostic(Diagnostic.Create(rule, expression.GetLocation(), expression.ToString(), by));
            return;
        }
    }
}
