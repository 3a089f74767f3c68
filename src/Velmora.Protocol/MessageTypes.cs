using Google.Protobuf;
using Google.Protobuf.Reflection;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Protocol;

public static class MessageTypes
{
    private const string Namespace = "VornixSDK.Network.API.Protocol.";

    // These files import all others.
    private static readonly TypeRegistry All = TypeRegistry.FromFiles(
        RootReflection.Descriptor, LeaderboardReflection.Descriptor, HelpersReflection.Descriptor, DecorationBiReflection.Descriptor);

    /// <summary>The parser of a top-level message by its full name, as in "VornixSDK.Network.API.Protocol.SLogin".</summary>
    public static MessageParser? TryGetParser(string fullName) =>
        fullName.StartsWith(Namespace, StringComparison.Ordinal)
        && All.Find(fullName[Namespace.Length..]) is { ContainingType: null } message
            ? message.Parser
            : null;
}
