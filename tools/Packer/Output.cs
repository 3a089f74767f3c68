namespace Packer;

/// <summary>Writes files so that a game which reads them at that moment sees the old or the new one, whole.</summary>
internal static class Output
{
    public static void Write(string file, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        string temporary = file + ".new";
        File.WriteAllBytes(temporary, bytes);
        File.Move(temporary, file, overwrite: true);
    }

    /// <summary>Waits until no other build packs into the same folder.</summary>
    public static FileStream Lock(string folder)
    {
        Directory.CreateDirectory(folder);
        string file = Path.Combine(folder, ".lock");
        for (int tries = 0; ; tries++)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (tries < 3000)
            {
                Thread.Sleep(100);
            }
        }
    }
}
