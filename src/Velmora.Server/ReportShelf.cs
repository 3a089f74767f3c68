using System.Globalization;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Velmora.Server.Calls;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server;

/// <summary>Where whoever runs the server reads what players do.</summary>
public sealed class ReportShelf
{
    private readonly ServerContext context;

    internal ReportShelf(ServerContext context) => this.context = context;

    /// <summary>What players have done, in the order in which it happened.</summary>
    public List<ReportLine> Read()
    {
        var all = context.Database.InTurn(() =>
            context.Database.Read($"SELECT event FROM events ORDER BY number", static row => BiEvent.Parser.ParseFrom((byte[])row[0])));
        all.Sort(static (one, other) => one.Common.CreatedAt.CompareTo(other.Common.CreatedAt));

        // A new player has no number until he logs in: what came before belongs to whoever does so next on the same device.
        var owners = new Dictionary<string, ulong>();
        var lines = new List<ReportLine>();
        foreach (var report in Enumerable.Reverse(all))
        {
            ulong owner = report.Common.PlayerId != 0 ? report.Common.PlayerId : owners.GetValueOrDefault(report.Common.DeviceId);
            owners[report.Common.DeviceId] = owner;
            lines.Add(new ReportLine((long)owner, DateTime.UnixEpoch.AddMilliseconds(report.Common.CreatedAt), Describe(report)));
        }

        lines.Reverse();
        return lines;
    }

    private static string Describe(BiEvent report) => report.PayloadType switch
    {
        nameof(BiEventDecoration) => DescribePart(BiEventDecoration.Parser.ParseFrom(report.Payload)),
        nameof(BiEventCommon) => DescribePart(BiEventCommon.Parser.ParseFrom(report.Payload)),
        var other => other,
    };

    private static string DescribePart(IMessage message)
    {
        var part = message.Descriptor.Oneofs[0].Accessor.GetCaseFieldDescriptor(message);
        return part == null ? "" : $"{part.Name}: {string.Join(", ", Describe((IMessage)part.Accessor.GetValue(message)))}".TrimEnd(' ', ':');
    }

    /// <summary>A value from a list speaks for itself and is always written; of the others only those that say something.</summary>
    private static IEnumerable<string> Describe(IMessage part)
    {
        foreach (var field in part.Descriptor.Fields.InFieldNumberOrder())
        {
            object value = field.Accessor.GetValue(part);
            string text = Convert.ToString(value, CultureInfo.InvariantCulture)!;
            if (field.FieldType == FieldType.Enum)
            {
                yield return field.EnumType.FindValueByNumber((int)value)?.Name ?? text;
            }
            else if (value is true)
            {
                yield return field.Name;
            }
            else if (value is not false && text is not ("" or "0"))
            {
                yield return value is string ? $"{field.Name} \"{text}\"" : $"{field.Name} {text}";
            }
        }
    }
}
