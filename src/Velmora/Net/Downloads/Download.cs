namespace Velmora.Net.Downloads;

/// <summary>A file on its way from a server. Workers bring it; the game looks how far it is.</summary>
public sealed class Download
{
    private const int PieceLength = 1 << 16;

    private static readonly HttpClient Client = new();

    private volatile float progress;

    public Download(Uri address) => Work = Task.Run(() => Bring(address));

    /// <summary>Ends with the whole file.</summary>
    public Task<byte[]> Work { get; }

    /// <summary>From 0 to 1; it stays at 0 where the server doesn't say how long the file is.</summary>
    public float Progress => progress;

    private async Task<byte[]> Bring(Uri address)
    {
        using var answer = await Client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead);
        answer.EnsureSuccessStatusCode();
        await using var source = await answer.Content.ReadAsStreamAsync();
        using var file = new MemoryStream();
        byte[] piece = new byte[PieceLength];
        for (int length; (length = await source.ReadAsync(piece)) > 0;)
        {
            file.Write(piece, 0, length);
            progress = answer.Content.Headers.ContentLength is > 0 and long whole ? (float)file.Length / whole : 0;
        }

        return file.ToArray();
    }
}
