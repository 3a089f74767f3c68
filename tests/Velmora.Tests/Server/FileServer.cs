/*
 * Answers HTTP requests on localhost from the Files dictionary and notes each requested name in
 * Asked. The constructor starts an answering loop that takes one request after the other until
 * Dispose closes the listener.
 */
using System.Net;
using System.Net.Sockets;

namespace Velmora.Tests.Server;

/// <summary>Serves files on this machine, by their addresses.</summary>
internal sealed class FileServer : IDisposable
{
    private readonly HttpListener listener = new();

    public FileServer()
    {
        // HttpListener can't choose a port itself, so a TcpListener on port 0 finds a free one and
        // lets go of it before the address is used.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }

        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Answer();
    }

    public string Address { get; }

    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>What has been asked for.</summary>
    public List<string> Asked { get; } = [];

    public void Dispose() => listener.Close();

    private async Task Answer()
    {
        while (listener.IsListening)
        {
            HttpListenerContext call;
            try
            {
                // Closing the listener ends a pending wait with one of the exceptions below.
                call = await listener.GetContextAsync();
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                return;
            }

            string name = call.Request.Url!.AbsolutePath[1..];
            Asked.Add(name);
            call.Response.StatusCode = Files.TryGetValue(name, out byte[]? file) ? 200 : 404;
            call.Response.ContentLength64 = file?.Length ?? 0;
            await call.Response.OutputStream.WriteAsync(file ?? []);
            call.Response.Close();
        }
    }
}
