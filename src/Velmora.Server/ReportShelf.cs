using System.Globalization;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Velmora.Server.Calls;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server;

/// <summary>Where whoever runs the server reads what players do.</summary>
public sealed class ReportShelf
{
    /// <summary>One day less, since it is shown in local time.</summary>
    private static readonly ulong LatestTime = (ulong)ServerContext.ToMilliseconds(DateTime.MaxValue.AddDays(-1));

    private readonly ServerContext context;

    internal ReportShelf(ServerContext context) => this.context = context;

    /// <summary>What players have done, in the order in which it happened.</summary>
    public List<ReportLine> Read()
    {
        var all = context.Database
            .InTurn(() => context.Database.Read($"SELECT event FROM events UNION ALL SELECT event FROM early_events", static row => TryRead((byte[])row[0])))
            .OfType<BiEvent>()
            .OrderBy(static report => report.Common.CreatedAt)
            .ToList();

        // A new player has no number until he logs in: what came before belongs to whoever does so next on the same device.
        var owners = new Dictionary<string, ulong>();
        var lines = new List<ReportLine>();
        foreach (var report in Enumerable.Reverse(all))
        {
            ulong owner = report.Common.PlayerId != 0 ? report.Common.PlayerId : owners.GetValueOrDefault(report.Common.DeviceId);
            owners[report.Common.DeviceId] = owner;
            if (TryDescribe(report) is { } text)
            {
                lines.Add(new ReportLine((long)owner, DateTime.UnixEpoch.AddMilliseconds(report.Common.CreatedAt), text));
            }
        }

        lines.Reverse();
        return lines;
    }

    /// <summary>Anybody may send reports. Null for one that doesn't say who has made it and when.</summary>
    private static BiEvent? TryRead(byte[] bytes)
    {
        try
        {
            var report = BiEvent.Parser.ParseFrom(bytes);
            return report.Common?.CreatedAt <= LatestTime ? report : null;
        }
        catch (InvalidProtocolBufferException)
        {
            return null;
        }
    }

    private static string? TryDescribe(BiEvent report)
    {
        try
        {
            return report.PayloadType switch
            {
                nameof(BiEventDecoration) => DescribePart(BiEventDecoration.Parser.ParseFrom(report.Payload)),
                nameof(BiEventCommon) => DescribePart(BiEventCommon.Parser.ParseFrom(report.Payload)),
                var other => other,
            };
        }
        catch (InvalidProtocolBufferException)
        {
            return null;
        }
    }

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
