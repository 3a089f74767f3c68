namespace Packer;

/// <summary>A bundle as it was packed.</summary>
/// <param name="Source">The digest of everything that it was made from.</param>
/// <param name="Hash">The digest of its file.</param>
/// <param name="Needs">The bundles that its templates take something from.</param>
internal sealed record PackedBundle(string Source, string Hash, string[] Needs);
