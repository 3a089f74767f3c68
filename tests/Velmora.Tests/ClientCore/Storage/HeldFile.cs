namespace Velmora.Tests.ClientCore.Storage;

/// <summary>Reads files that a game or its server has open or is about to replace. On Windows plain reading is refused there, or gets in their way.</summary>
internal static class HeldFile
{
    public static byte[] Read(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        byte[] content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }
}
