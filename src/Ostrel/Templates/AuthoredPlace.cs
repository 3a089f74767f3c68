namespace Ostrel.Templates;

/// <summary>Tells of an attribute that was taken over from another file where it was written.</summary>
/// <param name="File">The name of that file, for messages.</param>
/// <param name="Line">From 1 on.</param>
internal sealed record AuthoredPlace(string File, int Line);
