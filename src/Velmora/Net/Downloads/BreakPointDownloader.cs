/*
 * Brings one bundle into a temporary file, checks its MD5 digest and only then moves it to its
 * final place. AskLength stores the announced size in the shared DownloadInfo, and StartDownload
 * relies on it to know what is missing and when to stop. Both run through Try, which turns
 * exceptions into a DownloadResult and restarts a time limit with each piece received. Bytes from
 * an earlier attempt are hashed first and the rest is appended, unless the server starts over. A
 * wrong digest deletes the temporary file; after other failures it stays for the next attempt.
 */
using System.Buffers;
using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography;
using Ostrel.Hosting;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Versions;

namespace Velmora.Net.Downloads;

/// <summary>One attempt to bring a file, off the game's thread. It goes on where the last one has ended.</summary>
internal sealed class BreakPointDownloader(DownloadInfo info)
{
    private const int PieceLength = 1 << 17;

    /// <summary>
    /// Never renewed: once cancelled, this object brings nothing more, and another attempt needs a
    /// new one.
    /// </summary>
    private readonly CancellationTokenSource abort = new();

    /// <summary>Ends soon after <see cref="CancelDownload"/>; then nobody writes to the file any more.</summary>
    public Task<DownloadResult> Work { get; private set; } = Task.FromResult(DownloadResult.Unknown);

    /// <summary>Asks how long the file is.</summary>
    public Task<DownloadResult> AskLength() => Work = RunningGame.Current.Host.Work(() => Try(AskLengthAside)).Unwrap();

    /// <summary>
    /// Needs info.downloadSize. While that is 0, no file counts as too short, and the server isn't
    /// asked for anything.
    /// </summary>
    public Task<DownloadResult> StartDownload() => Work = RunningGame.Current.Host.Work(() => Try(BringAside)).Unwrap();

    public void CancelDownload() => abort.Cancel();

    private async Task<DownloadResult> Try(Func<CancellationTokenSource, Task<DownloadResult>> step)
    {
        // One token fires for both the player's side and the clock; the catch below looks at abort
        // to tell a stop from a silent server.
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(abort.Token);
        Wait(patience);
        try
        {
            return await step(patience).ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            return abort.IsCancellationRequested ? DownloadResult.ForceAbort : DownloadResult.ServerUnreachable;
        }
        catch (HttpRequestException)
        {
            return DownloadResult.ServerUnreachable;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidOperationException or UriFormatException)
        {
            info.Fault = error.Message;
            return DownloadResult.Failed;
        }
    }

    /// <summary>Each sign of life gives the server the whole time again, so that a slow line is good enough.</summary>
    private void Wait(CancellationTokenSource patience) => patience.CancelAfter(TimeSpan.FromSeconds(info.timeout));

    private async Task<DownloadResult> AskLengthAside(CancellationTokenSource patience)
    {
        using var request = new HttpRequestMessage(HttpMethod.Head, info.url);
        using var answer = await ContentLine.Client.SendAsync(request, patience.Token).ConfigureAwait(false);
        // A length that is missing or 0 fails as well, since the download couldn't tell when it is
        // complete.
        if (answer.StatusCode != HttpStatusCode.OK || answer.Content.Headers.ContentLength is not (> 0 and var length))
        {
            return DownloadResult.Failed;
        }

        info.downloadSize = length;
        return DownloadResult.Success;
    }

    private async Task<DownloadResult> BringAside(CancellationTokenSource patience)
    {
        FilePathTools.CreateDirectory(info.tempPath);
        string digest;
        // OpenOrCreate keeps the bytes of earlier attempts. Without a buffer, written pieces go
        // straight to the system.
        var file = new FileStream(info.tempPath, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read, bufferSize: 0);
        await using (file.ConfigureAwait(false))
        {
            KeepRoom(info.downloadSize - file.Length);
            using var sum = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
            // A file that already has its full length, say after a stop just before the move, is
            // only hashed and checked, without a request.
            if (file.Length < info.downloadSize)
            {
                using var answer = await Ask(file.Length, patience.Token).ConfigureAwait(false);
                if (!answer.IsSuccessStatusCode)
                {
                    return DownloadResult.Failed;
                }

                // Appending is right only if the answer begins where the file ends. With 300 bytes
                // kept, a 206 from 300 is appended; a 200 empties the file first. A new file gets
                // a 200 too, and emptying it changes nothing.
                if (answer.StatusCode != HttpStatusCode.PartialContent || answer.Content.Headers.ContentRange?.From != file.Length)
                {
                    // It sends everything again.
                    file.SetLength(0);
                }

                // Must come before Receive: it hashes the kept bytes, sets the count that Receive
                // goes on from, and leaves the position at the end of the file.
                await Add(file, sum, patience).ConfigureAwait(false);
                await Receive(answer, file, sum, patience).ConfigureAwait(false);
            }
            else
            {
                await Add(file, sum, patience).ConfigureAwait(false);
            }

            digest = AssetUtils.FormatMD5(sum.GetHashAndReset());
        }

        // The stream is closed by now, as an open one could block the deletion or the move. Case
        // counts in the comparison, surrounding blanks don't.
        if (digest != info.fileMd5.Trim())
        {
            info.Fault = $"md5 error, retry download: {digest} ## {info.fileMd5}";
            // Kept, a complete but wrong file would be hashed again and fail in each later
            // attempt.
            File.Delete(info.tempPath);
            (info.currProgress, info.downloadedSize) = (0, 0);
            return DownloadResult.Md5Error;
        }

        File.Move(info.tempPath, info.savePath, overwrite: true);
        // Needed where nothing had to be received, since only Receive moves the progress
        // otherwise.
        info.currProgress = 1;
        return DownloadResult.Success;
    }

    /// <exception cref="IOException">There is too little for that many bytes.</exception>
    private void KeepRoom(long length)
    {
        if (!DiskRoom.HasFor(length, info.tempPath))
        {
            throw new IOException("The disk is full.");
        }
    }

    private Task<HttpResponseMessage> Ask(long start, CancellationToken end)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, info.url);
        // With 300 bytes kept it asks for "bytes=300-"; from 0 it asks for the whole file without
        // a range.
        request.Headers.Range = start > 0 ? new RangeHeaderValue(start, null) : null;
        request.Headers.CacheControl = new() { NoCache = true };
        // Returns at the headers, so that the body arrives in pieces that renew the patience and
        // show progress, instead of being gathered in memory first.
        return ContentLine.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end);
    }

    /// <summary>Reckons with what earlier attempts have brought.</summary>
    private async Task Add(FileStream file, IncrementalHash sum, CancellationTokenSource patience)
    {
        file.Position = 0;
        byte[] piece = ArrayPool<byte>.Shared.Rent(PieceLength);
        for (int length; (length = await file.ReadAsync(piece, patience.Token).ConfigureAwait(false)) > 0;)
        {
            sum.AppendData(piece, 0, length);
        }

        ArrayPool<byte>.Shared.Return(piece);
        info.downloadedSize = file.Length;
    }

    /// <summary>Takes no more than was announced, whatever is sent.</summary>
    private async Task Receive(HttpResponseMessage answer, FileStream file, IncrementalHash sum, CancellationTokenSource patience)
    {
        var source = await answer.Content.ReadAsStreamAsync(patience.Token).ConfigureAwait(false);
        byte[] piece = ArrayPool<byte>.Shared.Rent(PieceLength);
        // Ends at the announced size or when the source does; a file that is still too short is
        // left to the digest check.
        while (info.downloadedSize < info.downloadSize
            && await Read(source, piece, patience.Token).ConfigureAwait(false) is > 0 and var received)
        {
            // With a timeout of 20 seconds, a piece every 15 keeps the download alive however long
            // it takes.
            Wait(patience);
            // With 900 of 1000 bytes there and 500 received, only 100 are written and hashed.
            int length = (int)Math.Min(received, info.downloadSize - info.downloadedSize);
            // Checked again for each piece, as others may fill the disk meanwhile.
            KeepRoom(length);
            file.Write(piece, 0, length);
            sum.AppendData(piece, 0, length);
            info.downloadedSize += length;
            info.currProgress = (float)info.downloadedSize / info.downloadSize;
        }

        ArrayPool<byte>.Shared.Return(piece);
    }

    /// <summary>A cut line is no fault of the disk.</summary>
    private static async Task<int> Read(Stream source, byte[] piece, CancellationToken end)
    {
        try
        {
            return await source.ReadAsync(piece, end).ConfigureAwait(false);
        }
        catch (IOException error)
        {
            // As an IOException, Try would report it as Failed; this way it becomes
            // ServerUnreachable.
            throw new HttpRequestException("The line was cut.", error);
        }
    }
}
