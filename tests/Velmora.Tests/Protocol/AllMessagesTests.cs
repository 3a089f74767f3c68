/*
 * Checks all messages of the protocol at once by looking them up in their assembly, so that a new
 * message is tested without being listed here. Samples fills them for the way to bytes and back;
 * the other tests compare their names with the lookup by name and with each other.
 */
using Google.Protobuf;
using Velmora.Protocol;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Protocol;

public class AllMessagesTests
{
    private const string Namespace = "VornixSDK.Network.API.Protocol.";

    public static TheoryData<Type> Messages { get; } =
        [.. typeof(CLogin).Assembly.GetExportedTypes().Where(typeof(IMessage).IsAssignableFrom)];

    [Theory, MemberData(nameof(Messages))]
    public void Comes_back_from_its_bytes_whole(Type type)
    {
        foreach (IMessage sent in Samples.Of(type))
        {
            Assert.Equal(sent, sent.Descriptor.Parser.ParseFrom(sent.ToByteArray()));
            // The text is the same for all messages, so it can't be used to see what is in one.
            Assert.Equal("pb::JsonFormatter.ToDiagnosticString not supported on Native Platform", sent.ToString());
        }
    }

    [Fact]
    public void Every_top_level_message_is_found_by_its_full_name()
    {
        // Nested types are left out, as the lookup doesn't know them: SLogin.Region is among the
        // names that find nothing below.
        foreach (Type type in Messages.Select(row => row.Data).Where(type => !type.IsNested))
        {
            Assert.IsType(type, MessageTypes.TryGetParser(Namespace + type.Name)?.ParseFrom([]));
        }
    }

    [Theory]
    [InlineData("SLogin")]
    [InlineData(Namespace + "SLogout")]
    [InlineData(Namespace + "SLogin.Region")]
    [InlineData(Namespace + "ErrorCode")]
    public void Other_names_find_nothing(string name) => Assert.Null(MessageTypes.TryGetParser(name));

    [Fact]
    public void Every_request_has_a_reply()
    {
        string[] names = [.. Messages.Select(row => row.Data.Name)];
        // The second letter must be a capital, too, or ClientConfig would pass for a request.
        string[] requests = [.. names.Where(name => name[0] == 'C' && char.IsUpper(name[1]))];

        // The number guards the filter: if it found nothing, the check below would pass without
        // checking. It has to grow with each new request.
        Assert.Equal(37, requests.Length);
        Assert.All(requests, request => Assert.Contains('S' + request[1..], names));
    }
}
