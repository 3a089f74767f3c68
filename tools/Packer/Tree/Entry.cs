namespace Packer.Tree;

/// <summary>A file under one of its names.</summary>
/// <param name="Name">Its name in this bundle.</param>
/// <param name="File">The file.</param>
/// <param name="Settings">If it is a picture, what its own folder says about it.</param>
/// <param name="Scale">If it is a picture, pixels for each canvas unit.</param>
internal sealed record Entry(string Name, ContentFile File, PictureSettings Settings, float Scale);
