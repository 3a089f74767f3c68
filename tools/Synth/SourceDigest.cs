using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Synth;

/// <summary>Changes with the sources of a tool, but not between Debug and Release.</summary>
public static class SourceDigest
{
    /// <param name="tool">The build has written a digest of each of its files into it, in any order.</param>
    public static byte[] Get(Assembly tool)
    {
        string files = tool.GetCustomAttributes<AssemblyMetadataAttribute>().Single(static entry => entry.Key == "Sources").Value!;
        return MD5.HashData(Encoding.UTF8.GetBytes(string.Concat(files.Split(' ').Order(StringComparer.Ordinal))));
    }
}
