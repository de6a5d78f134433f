using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

/// <summary>
/// An empty cell of a table reads as -1, so whoever asks whether a row's number is 0 forgets the rows that leave it out.
/// Only columns that the content compiler keeps filled may be compared so; the first column of a row always is.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class EmptyCells : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new("VODRA2", "An empty cell is not 0",
        "'{0}' is -1 where its cell is empty: ask for > 0 or <= 0, or give it [Column(Filled = true)]", "Tables", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxNodeAction(CheckComparison, SyntaxKind.EqualsExpression, SyntaxKind.NotEqualsExpression);
        context.RegisterSyntaxNodeAction(CheckPattern, SyntaxKind.Subpattern);
    }

    static bool IsZero(ExpressionSyntax expression) => expression is LiteralExpressionSyntax { Token.Value: 0 };

    static void CheckComparison(SyntaxNodeAnalysisContext context)
    {
        var test = (BinaryExpressionSyntax)context.Node;
        if (IsZero(test.Right)) Check(context, test.Left);
        else if (IsZero(test.Left)) Check(context, test.Right);
    }

    static void CheckPattern(SyntaxNodeAnalysisContext context)
    {
        var part = (SubpatternSyntax)context.Node;
        var pattern = part.Pattern is UnaryPatternSyntax not ? not.Pattern : part.Pattern;
        if (pattern is ConstantPatternSyntax { Expression: var value } && IsZero(value) && part.ExpressionColon?.Expression is { } name) Check(context, name);
    }

    static void Check(SyntaxNodeAnalysisContext context, ExpressionSyntax expression)
    {
        if (context.SemanticModel.GetSymbolInfo(expression, context.CancellationToken).Symbol is not IFieldSymbol { IsStatic: false } field || !IsRow(field.ContainingType)) return;
        if (SymbolEqualityComparer.Default.Equals(field, field.ContainingType.GetMembers().OfType<IFieldSymbol>().First())) return;
        if (field.GetAttributes().Any(a => a.AttributeClass?.Name == "ColumnAttribute" && a.NamedArguments.Any(n => n.Key == "Filled"))) return;
        context.ReportDiagnostic(Diagnostic.Create(rule, expression.GetLocation(), field.Name));
    }

    static bool IsRow(INamedTypeSymbol? type)
    {
        for (; type != null; type = type.BaseType) if (type.Name == "LocalBean") return true;
        return false;
    }
}
