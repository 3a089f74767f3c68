namespace Synth.Recipes;

/// <summary>A mistake in a recipe, told in the form that builds and editors understand.</summary>
public sealed class RecipeException(string message) : Exception(message);
