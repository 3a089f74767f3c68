/*
 * Builds filled messages from their descriptors, for tests that must cover each field without
 * knowing the types. Of makes one message for each choice, Filled goes through the fields, and
 * Value makes up the content, calling Filled again for messages within messages.
 */
using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Velmora.Tests.Protocol;

/// <summary>Messages with every field filled, each with a value of its own.</summary>
internal static class Samples
{
    /// <summary>One message for each member of a oneof, or just one.</summary>
    public static IEnumerable<IMessage> Of(Type type)
    {
        var empty = (IMessage)Activator.CreateInstance(type)!;
        FieldDescriptor?[] choices = [.. empty.Descriptor.Oneofs.SelectMany(oneof => oneof.Fields)];
        // A message without a oneof gets one round with no choice.
        return (choices.Length == 0 ? [null] : choices).Select(choice => Filled(empty.Descriptor, choice));
    }

    private static IMessage Filled(MessageDescriptor type, FieldDescriptor? choice)
    {
        IMessage message = type.Parser.ParseFrom([]);
        foreach (FieldDescriptor field in type.Fields.InDeclarationOrder())
        {
            // Setting a second member of a oneof would clear the first, so only the chosen one is
            // filled.
            if (field.ContainingOneof != null && field != choice)
            {
                continue;
            }

            // Maps and lists can't be set, only added to. They are told by their present value; a
            // message field that isn't set has null and goes to the default.
            switch (field.Accessor.GetValue(message))
            {
                case IDictionary map:
                    // In a map's entry type, field 2 is the value. The key is a string, so maps
                    // with other keys don't fit here.
                    map.Add("en", Value(field.MessageType.FindFieldByNumber(2)));
                    break;
                case IList list:
                    list.Add(Value(field));
                    list.Add(Value(field));
                    break;
                default:
                    field.Accessor.SetValue(message, Value(field));
                    break;
            }
        }
        return message;
    }

    /// <summary>
    /// Most values depend on the field's name or number, so that two mixed-up fields show: a UInt32
    /// in field 3 gets 4294967292. Numbers near the limits also show if a type is too narrow. A
    /// message within gets the first member of its first oneof. A type that contained itself in a
    /// plain field would never come to an end.
    /// </summary>
    private static object Value(FieldDescriptor field) => field.FieldType switch
    {
        FieldType.String => $"{field.Name} é 🙂",
        FieldType.Bytes => ByteString.CopyFrom(0, 255, (byte)field.FieldNumber),
        FieldType.Bool => true,
        FieldType.Float => field.FieldNumber + 0.25f,
        FieldType.UInt32 => uint.MaxValue - (uint)field.FieldNumber,
        FieldType.UInt64 => ulong.MaxValue - (ulong)field.FieldNumber,
        FieldType.Int64 => long.MinValue + field.FieldNumber,
        FieldType.Enum => Enum.ToObject(field.EnumType.ClrType, field.EnumType.Values[^1].Number),
        FieldType.Message => Filled(field.MessageType, field.MessageType.Oneofs.FirstOrDefault()?.Fields[0]),
        _ => throw new NotSupportedException($"{field.FullName} is a {field.FieldType}, which no message had so far."),
    };
}
