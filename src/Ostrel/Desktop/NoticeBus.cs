/*
 * Sends messages to the desktop's notification service over D-Bus and passes clicks on them to the
 * callback. Show and Hide both go through Connect, which hands the same connection task to all
 * callers and starts a new one only after a failure or a loss. Each connection listens for clicks
 * before it is handed out.
 */
using Tmds.DBus.Protocol;

namespace Ostrel.Desktop;

/// <summary>Talks with what shows messages on a Linux desktop. The connection stays open: only who is still there hears of a click.</summary>
/// <param name="game">The name under which the messages come.</param>
/// <param name="clicked">Gets the number of a message, on any thread.</param>
internal sealed class NoticeBus(string game, Action<uint> clicked) : IDisposable
{
    private const string Service = "org.freedesktop.Notifications";
    private const string Place = "/org/freedesktop/Notifications";

    private const int IconSize = 64;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly Lock _lock = new();
    private Task<DBusConnection>? _connection;

    /// <returns>The desktop's number for the message.</returns>
    /// <exception cref="DBusExceptionBase">Nobody shows messages here.</exception>
    /// <exception cref="TimeoutException">Nobody answers.</exception>
    public async Task<uint> Show(string title, string message)
    {
        // Connecting and answering get five seconds each, so this can take about ten. A timeout
        // only ends the waiting: the shared connection task runs on, and a later call can still
        // use it.
        var connection = await Connect().WaitAsync(Patience).ConfigureAwait(false);
        return await connection.CallMethodAsync(Write(connection), static (reply, _) => reply.GetBodyReader().ReadUInt32()).WaitAsync(Patience).ConfigureAwait(false);

        MessageBuffer Write(DBusConnection desktop)
        {
            using var writer = desktop.GetMessageWriter();
            // The signature fixes the order and types of what is written below: a string, a
            // number, three strings, an array of strings, a dictionary and a signed number.
            writer.WriteMethodCallHeader(Service, Place, Service, "Notify", "susssasa{sv}i");
            writer.WriteString(game);
            // Zero means that no earlier message is replaced.
            writer.WriteUInt32(0);
            writer.WriteString("applications-games");
            writer.WriteString(title);
            writer.WriteString(message);
            // Actions come in pairs of key and label; "default" is the one for a click on the
            // message itself.
            string[] actions = ["default", game];
            writer.WriteArray(actions);
            var hints = writer.WriteDictionaryStart();
            if (WindowIcon.TryRead(IconSize) is { } icon)
            {
                writer.WriteDictionaryEntryStart();
                writer.WriteString("image-data");
                // Width, height, bytes in a row, whether there is alpha, bits per channel,
                // channels, pixels. At 64 pixels a side a row takes 256 bytes and the whole icon
                // 16384.
                writer.WriteVariant(VariantValue.Struct(IconSize, IconSize, IconSize * 4, true, 8, 4, VariantValue.Array(icon)));
            }

            writer.WriteDictionaryEnd(hints);
            // This leaves it to the desktop how long the message stays.
            writer.WriteInt32(-1);
            return writer.CreateMessage();
        }
    }

    /// <exception cref="DBusExceptionBase">It is gone already.</exception>
    /// <exception cref="TimeoutException">Nobody answers.</exception>
    public async Task Hide(uint number)
    {
        var connection = await Connect().WaitAsync(Patience).ConfigureAwait(false);
        await connection.CallMethodAsync(Write(connection)).WaitAsync(Patience).ConfigureAwait(false);

        MessageBuffer Write(DBusConnection desktop)
        {
            using var writer = desktop.GetMessageWriter();
            writer.WriteMethodCallHeader(Service, Place, Service, "CloseNotification", "u");
            writer.WriteUInt32(number);
            return writer.CreateMessage();
        }
    }

    /// <exception cref="DBusExceptionBase">There is no desktop.</exception>
    public Task<DBusConnection> Connect()
    {
        lock (_lock)
        {
            // Result doesn't block here, as it is read only after the task has succeeded. An
            // attempt that is still running is neither lost nor faulted, so callers share it, and
            // the lock keeps two of them from starting one each.
            bool isLost = _connection is { IsCompletedSuccessfully: true } && _connection.Result.DisconnectedAsync().IsCompleted;
            return isLost || _connection is null or { IsFaulted: true } ? _connection = ConnectAnew() : _connection;
        }
    }

    public void Dispose()
    {
        if (_connection is { IsCompletedSuccessfully: true })
        {
            _connection.Result.Dispose();
        }
    }

    private async Task<DBusConnection> ConnectAnew()
    {
        // Thrown inside the task, this reaches whoever awaits it, and the next Connect tries
        // again.
        var connection = new DBusConnection(DBusAddress.Session ?? throw new DBusConnectFailedException("there is no session bus"));
        await connection.ConnectAsync().ConfigureAwait(false);
        // Only the number at the start of the signal is read, as Show offers just one action. It
        // is passed on without being compared with the numbers that Show returned.
        await connection.WatchSignalAsync(
            Service,
            Place,
            Service,
            "ActionInvoked",
            static (signal, _) => signal.GetBodyReader().ReadUInt32(),
            (Notification<uint> click) =>
            {
                if (click.HasValue)
                {
                    clicked(click.Value);
                }
            },
            ObserverFlags.None).ConfigureAwait(false);
        return connection;
    }
}
