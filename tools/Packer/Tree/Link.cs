namespace Packer.Tree;

/// <summary>A further name for a file.</summary>
/// <param name="Name">The name in the folder whose settings hold the link.</param>
/// <param name="Target">The file's name, or its path when it lies in another folder.</param>
/// <param name="Line">Where the settings say so.</param>
internal sealed record Link(string Name, string Target, int Line);
