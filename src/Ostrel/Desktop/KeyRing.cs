/*
 * Keeps one random key for each game in the Secret Service of a Linux desktop, spoken to over
 * D-Bus. TryGetKey makes sure that the default collection is open, begins a session, and then
 * reads the first item found for the game or stores a new one. All steps share one connection and
 * go through Call, which builds the message from a header and a Fill and decodes the reply.
 */
using System.Security.Cryptography;
using System.Text;
using Tmds.DBus.Protocol;

namespace Ostrel.Desktop;

/// <summary>Where a Linux desktop keeps the player's passwords. His login to the computer opens it; if it is locked all the same, nobody asks for its password.</summary>
internal static class KeyRing
{
    private const string Service = "org.freedesktop.secrets";
    private const string Place = "/org/freedesktop/secrets";
    private const string DefaultCollection = "/org/freedesktop/secrets/aliases/default";
    private const string Keeper = "org.freedesktop.Secret.Service";
    private const string Collection = "org.freedesktop.Secret.Collection";
    private const string Item = "org.freedesktop.Secret.Item";
    /// <summary>
    /// Find searches by this attribute and TryMake stores it. If the two differed, the key would
    /// not be found again and each start would make another.
    /// </summary>
    private const string Attribute = "application";

    /// <summary>
    /// MessageWriter is a ref struct, which passes by reference so that the caller's writer moves
    /// on with what is written.
    /// </summary>
    private delegate void Fill(ref MessageWriter writer);

    /// <summary>The game's key, which is made at the first time; null where there is no key ring, or a locked one.</summary>
    public static async Task<byte[]?> TryGetKey(string game)
    {
        if (DBusAddress.Session is not { } address)
        {
            return null;
        }

        try
        {
            // Stays open until the end, because the service closes a session when its connection
            // goes.
            using var connection = new DBusConnection(address);
            await connection.ConnectAsync().ConfigureAwait(false);
            if (await IsLocked(connection).ConfigureAwait(false))
            {
                // Some would ask for a password at the first search.
                return null;
            }

            string session = await OpenSession(connection).ConfigureAwait(false);
            // A key is made only when the search succeeds and finds nothing. A search that fails
            // throws and ends in null, so no stored key gets replaced.
            return await Find(connection, game).ConfigureAwait(false) is [var item, ..]
                ? await Read(connection, session, item).ConfigureAwait(false)
                : await TryMake(connection, session, game).ConfigureAwait(false);
        }
        catch (Exception error) when (error is DBusExceptionBase or FormatException)
        {
            // Covers a missing service or collection as well as a stored text that is not Base64.
            return null;
        }
    }

    /// <summary>
    /// Reads a property, so the message names its interface and then the property, and the value
    /// comes wrapped in a variant.
    /// </summary>
    private static Task<bool> IsLocked(DBusConnection connection)
    {
        return Call(connection, DefaultCollection, "org.freedesktop.DBus.Properties", "Get", "ss", Write, static (reply, _) => reply.GetBodyReader().ReadVariantValue().GetBool());

        static void Write(ref MessageWriter writer)
        {
            writer.WriteString(Collection);
            writer.WriteString("Locked");
        }
    }

    private static Task<string> OpenSession(DBusConnection connection)
    {
        return Call(connection, Place, Keeper, "OpenSession", "sv", Write, static (reply, _) =>
        {
            var reader = reply.GetBodyReader();
            // The reply holds the algorithm's output and then the session's path. The output is
            // read only to get past it.
            reader.ReadVariantValue();
            return reader.ReadObjectPathAsString();
        });

        static void Write(ref MessageWriter writer)
        {
            writer.WriteString("plain");
            writer.WriteVariantString("");
        }
    }

    private static Task<ObjectPath[]> Find(DBusConnection connection, string game)
    {
        // The service answers with two lists, unlocked items and then locked ones. Only the first
        // is read.
        return Call(connection, Place, Keeper, "SearchItems", "a{ss}", Write, static (reply, _) => reply.GetBodyReader().ReadArrayOfObjectPath());

        void Write(ref MessageWriter writer)
        {
            var attributes = writer.WriteDictionaryStart();
            writer.WriteDictionaryEntryStart();
            writer.WriteString(Attribute);
            writer.WriteString(game);
            // The length of a dictionary stands before its entries but is known only here, so the
            // start is passed back to fill it in.
            writer.WriteDictionaryEnd(attributes);
        }
    }

    private static Task<byte[]> Read(DBusConnection connection, string session, ObjectPath item)
    {
        return Call(connection, item.ToString(), Item, "GetSecret", "o", Write, static (reply, _) =>
        {
            var reader = reply.GetBodyReader();
            // A secret is a structure of session, parameters, value and content type, and can only
            // be read in that order. Path and parameters are skipped, and the content type is left
            // unread.
            reader.AlignStruct();
            reader.ReadObjectPathAsString();
            reader.ReadArrayOfByte();
            return Convert.FromBase64String(Encoding.ASCII.GetString(reader.ReadArrayOfByte()));
        });

        void Write(ref MessageWriter writer) => writer.WriteObjectPath(session);
    }

    private static async Task<byte[]?> TryMake(DBusConnection connection, string session, string game)
    {
        byte[] key = RandomNumberGenerator.GetBytes(PlayerKey.Length);
        // The reply names the new item and then a prompt. The item is "/" when the service has to
        // ask the player first; then nothing is stored yet, and the key is not handed out.
        string item = await Call(connection, DefaultCollection, Collection, "CreateItem", "a{sv}(oayays)b", Write, static (reply, _) => reply.GetBodyReader().ReadObjectPathAsString())
            .ConfigureAwait(false);

        // Otherwise it waits for a password.
        return item != "/" ? key : null;

        void Write(ref MessageWriter writer)
        {
            writer.WriteDictionary(
            [
                new(Item + ".Label", game),
                new(Item + ".Attributes", new Dict<string, string> { [Attribute] = game }),
            ]);
            writer.WriteStructureStart();
            writer.WriteObjectPath(session);
            writer.WriteArray(Array.Empty<byte>());
            // Stored as Base64 text, which Read turns back into bytes.
            writer.WriteArray(Encoding.ASCII.GetBytes(Convert.ToBase64String(key)));
            writer.WriteString("text/plain");
            // Has the service replace an item with the same attributes instead of adding a second
            // one.
            writer.WriteBool(true);
        }
    }

    /// <summary>
    /// The signature has to match what fill writes, in type and order, since the service decodes
    /// the body by it.
    /// </summary>
    private static Task<T> Call<T>(DBusConnection connection, string place, string role, string method, string signature, Fill fill, MessageValueReader<T> read)
    {
        return connection.CallMethodAsync(Write(), read);

        MessageBuffer Write()
        {
            var writer = connection.GetMessageWriter();
            try
            {
                writer.WriteMethodCallHeader(Service, place, role, method, signature);
                fill(ref writer);
                return writer.CreateMessage();
            }
            finally
            {
                // Also gives the writer's buffer back when fill throws.
                writer.Dispose();
            }
        }
    }
}
