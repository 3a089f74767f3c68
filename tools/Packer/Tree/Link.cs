namespace Packer.Tree;

/// <summary>A further name for a file.</summary>
/// <param name="Name">The name in the folder whose settings hold the link.</param>
/// <param name="Target">The file's name, or its path when it lies in another folder.</param>
/// <param name="Shows">If it names a drawing that is taken apart: layers that are seen on it instead of their like.</param>
/// <param name="Scale">Pixels for each canvas unit, if it is a picture and not to be as sharp as its new folder.</param>
/// <param name="Line">Where the settings say so.</param>
internal sealed record Link(string Name, string Target, string[] Shows, float? Scale, int Line);
