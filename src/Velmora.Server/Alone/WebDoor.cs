using System.Globalization;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Velmora.Protocol;

namespace Velmora.Server.Alone;

/// <summary>Lets the games of other machines in, by ASP.NET Core. The game itself has no need of it, and its players have none installed.</summary>
public sealed class WebDoor : IAsyncDisposable
{
    private const long LongestRequest = 8 * 1024 * 1024;

    private readonly WebApplication application;

    private WebDoor(WebApplication application) => this.application = application;

    /// <summary>Where it really listens: a port 0 stands for any free one.</summary>
    public string Address => application.Urls.First();

    public static async Task<WebDoor> Open(GameServer server, string address)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().UseUrls(address).ConfigureKestrel(static kestrel => kestrel.Limits.MaxRequestBodySize = LongestRequest);
        var application = builder.Build();
        application.Run(call => Answer(server, call));
        await application.StartAsync();
        return new WebDoor(application);
    }

    /// <summary>Where the machine can be found in its network.</summary>
    public static string[] FindOwnAddresses() =>
    [
        .. NetworkInterface.GetAllNetworkInterfaces()
            .Where(static network => network.OperationalStatus == OperationalStatus.Up)
            .SelectMany(static network => network.GetIPProperties().UnicastAddresses)
            .Select(static entry => entry.Address)
            .Where(static address => address.AddressFamily == AddressFamily.InterNetwork)
            .OrderBy(IPAddress.IsLoopback)
            .Select(static address => address.ToString()),
    ];

    /// <summary>Until somebody ends the program.</summary>
    public Task WaitForEnd() => application.WaitForShutdownAsync();

    public ValueTask DisposeAsync() => application.DisposeAsync();

    private static async Task Answer(GameServer server, HttpContext call)
    {
        if (!HttpMethods.IsPost(call.Request.Method))
        {
            // So a game finds out whether the server is there again, and a person whether the address is right.
            await call.Response.WriteAsync("Velmora", call.RequestAborted);
            return;
        }

        using var body = new MemoryStream();
        await call.Request.Body.CopyToAsync(body, call.RequestAborted);
        string name = call.Request.Path.Value!.Split('/')[^1];
        if (server.TryAnswer(name, call.Request.Headers[ApiHeaders.Token].ToString(), body.ToArray()) is not { } answer)
        {
            call.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        call.Response.ContentType = ApiHeaders.ContentType;
        call.Response.ContentLength = answer.Body.Length;
        call.Response.Headers[ApiHeaders.ErrorNumber] = answer.ErrorNumber.ToString(CultureInfo.InvariantCulture);
        call.Response.Headers[ApiHeaders.ErrorText] = answer.ErrorText;
        await call.Response.Body.WriteAsync(answer.Body, call.RequestAborted);
    }
}
