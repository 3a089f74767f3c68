using System.Text.Json;

namespace Velmora.ClientCore.Storage;

/// <summary>The kinds of value that can be stored, and how they stand in the saved text.</summary>
internal static class StoredValue
{
    public static void Write<T>(Utf8JsonWriter writer, T value)
    {
        switch (value)
        {
            case null:
                writer.WriteNullValue();
                break;
            case IStored stored:
                stored.Write(writer);
                break;
            case string text:
                writer.WriteStringValue(text);
                break;
            case bool flag:
                writer.WriteBooleanValue(flag);
                break;
            case int number:
                writer.WriteNumberValue(number);
                break;
            case uint number:
                writer.WriteNumberValue(number);
                break;
            case ulong number:
                writer.WriteNumberValue(number);
                break;
            default:
                throw new NotSupportedException($"A {typeof(T).Name} can't be stored.");
        }
    }

    /// <exception cref="InvalidOperationException">Something of another kind stands there.</exception>
    /// <exception cref="FormatException">The number doesn't fit.</exception>
    public static T Read<T>(ref Utf8JsonReader reader)
    {
        if (typeof(T) == typeof(string))
        {
            return (T)(object)reader.GetString()!;
        }

        if (typeof(T) == typeof(bool))
        {
            return (T)(object)reader.GetBoolean();
        }

        if (typeof(T) == typeof(int))
        {
            return (T)(object)reader.GetInt32();
        }

        if (typeof(T) == typeof(uint))
        {
            return (T)(object)reader.GetUInt32();
        }

        if (typeof(T) == typeof(ulong))
        {
            return (T)(object)reader.GetUInt64();
        }

        var value = Activator.CreateInstance<T>();
        ((IStored)value!).Read(ref reader);
        return value;
    }

    /// <summary>Enters an object or an array.</summary>
    public static void Enter(ref Utf8JsonReader reader, JsonTokenType start)
    {
        if (reader.TokenType != start)
        {
            throw new InvalidOperationException($"Instead of {start} there is {reader.TokenType}.");
        }
    }

    /// <summary>Goes on to the value of an object's next member and gives its name; null at the end. A member that is null counts as missing.</summary>
    public static string? ReadName(ref Utf8JsonReader reader)
    {
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string name = reader.GetString()!;
            reader.Read();
            if (reader.TokenType != JsonTokenType.Null)
            {
                return name;
            }
        }

        return null;
    }
}
