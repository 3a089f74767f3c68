/*
 * Checks how file names are turned into paths, how texts and bytes are enciphered, and how digests
 * and folders are handled. The tests that touch the disk stay in the data folder of their own
 * game.
 */
using System.Security.Cryptography;
using Ostrel.Windowless;
using Velmora.ClientCore.Files;

namespace Velmora.Tests.ClientCore.Files;

public sealed class FileTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Two dots at the start of "..ui.ab" are just part of a name. As a whole step, between slashes
    /// of either kind, they would climb out of the folder.
    /// </summary>
    [Theory]
    [InlineData("a.ab", true)]
    [InlineData("rescommon/export/..ui.ab", true)]
    [InlineData("", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("\\\\server\\share", false)]
    [InlineData("C:\\x.ab", false)]
    [InlineData("a/../../x.ab", false)]
    [InlineData("a\\..\\..\\x.ab", false)]
    [InlineData("..", false)]
    public void ANameOfAVersionFileStaysInItsFolder(string name, bool isSafe)
    {
        if (isSafe)
        {
            Assert.Equal($"{game.Host.DataFolder}/DownLoad/android/{name}", FilePathTools.GetBundleLoadPath(name));
        }
        else
        {
            Assert.Throws<IOException>(() => FilePathTools.GetBundleLoadPath(name));
            Assert.False(FilePathTools.IsFileExists(name));
        }
    }

    [Fact]
    public void TheCipherIsAesBlockByBlock()
    {
        string text = "sixteen letters!";
        string cipher = EncryptDecrypt.Encrypt(text)!;
        // The 16 letters fill one block and the padding takes a second; 32 bytes are 44 characters
        // in Base64.
        Assert.Equal(44, cipher.Length);
        Assert.Equal(text, EncryptDecrypt.Decrypt(cipher));
        Assert.Null(EncryptDecrypt.Encrypt(""));
        Assert.Null(EncryptDecrypt.Decrypt(null));
        // 15 bytes are no whole block.
        Assert.Throws<CryptographicException>(() => EncryptDecrypt.DecryptBytes(new byte[15]));

        // Equal blocks look alike.
        byte[] bytes = EncryptDecrypt.EncryptBytes(new byte[32])!;
        Assert.Equal(bytes[..16], bytes[16..32]);
    }

    [Fact]
    public void DigestsAreWrittenAsVersionFilesWantThem()
    {
        string file = Path.Combine(game.Host.DataFolder, "deep/er/file");
        Assert.Null(AssetUtils.BuildFileMd5(file));
        // Makes the folders above the file, not one in its place, or the next line would fail.
        FilePathTools.CreateDirectory(file);
        File.WriteAllText(file, "");
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", AssetUtils.BuildFileMd5(file));

        AssetUtils.Empty(game.Host.DataFolder);
        Assert.Empty(Directory.GetFileSystemEntries(game.Host.DataFolder));
    }
}
