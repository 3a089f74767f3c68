#pragma warning disable IDE0130 // The generated ToString() looks for this class in the library's namespace and finds ours first.
namespace Google.Protobuf;

/// <summary>Keeps tokens and receipts out of the log: every message prints the same text.</summary>
internal static class JsonFormatter
{
    public static string ToDiagnosticString(IMessage _) =>
        "pb::JsonFormatter.ToDiagnosticString not supported on Native Platform";
}
