namespace Packer;

/// <summary>A mistake in the content, told in the form that builds and editors understand.</summary>
internal sealed class Mistake(string file, int line, string message) : Exception($"{file}({line}): error: {message}");
