using System.Reflection;
using Ostrel.Drawing;

namespace Velmora.Board.Designs.Editor;

/// <summary>
/// Gives a kind of content a sign, with which tools mark the cells of a level. Which ones, says its method
/// <c>static bool IsTagVisible(SlotSettings)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SlotTagRendererAttribute(char symbol, ConsoleColor symbolColor, ConsoleColor backgroundColor, int priority) : Attribute
{
    private const string ConditionName = "IsTagVisible";

    private readonly Colour color = GetColor(symbolColor);
    private readonly Colour background = GetColor(backgroundColor);

    /// <summary>Null until it has been looked for, and for kinds without one.</summary>
    public MethodInfo? conditionMethod { get; private set; }

    /// <summary>The signs of all kinds, the most important ones first.</summary>
    public static List<SlotTagRendererAttribute> Extract()
    {
        var tags = new List<SlotTagRendererAttribute>();
        string? home = typeof(SlotTagRendererAttribute).Assembly.GetName().Name;
        foreach (var module in AppDomain.CurrentDomain.GetAssemblies().Where(module =>
            module.GetName().Name == home || module.GetReferencedAssemblies().Any(used => used.Name == home)))
        {
            foreach (var type in module.GetTypes())
            {
                if (type.GetCustomAttribute<SlotTagRendererAttribute>(inherit: false) is { } tag)
                {
                    tag.InitializeMethod(type);
                    tags.Add(tag);
                }
            }
        }

        return [.. tags.OrderByDescending(static tag => tag.GetPriority())];
    }

    public static Colour GetColor(ConsoleColor color) => color switch
    {
        ConsoleColor.Black => Colour.Black,
        ConsoleColor.DarkBlue => new Colour(0, 0, 128),
        ConsoleColor.DarkGreen => new Colour(0, 128, 0),
        ConsoleColor.DarkCyan => new Colour(0, 128, 128),
        ConsoleColor.DarkRed => new Colour(128, 0, 0),
        ConsoleColor.DarkMagenta => new Colour(128, 0, 128),
        ConsoleColor.DarkYellow => new Colour(128, 117, 2),
        ConsoleColor.Gray => new Colour(128, 128, 128),
        ConsoleColor.DarkGray => new Colour(64, 64, 64),
        ConsoleColor.Blue => new Colour(0, 0, 255),
        ConsoleColor.Green => new Colour(0, 255, 0),
        ConsoleColor.Cyan => new Colour(0, 255, 255),
        ConsoleColor.Red => new Colour(255, 0, 0),
        ConsoleColor.Magenta => new Colour(255, 0, 255),
        ConsoleColor.Yellow => new Colour(255, 235, 4),
        ConsoleColor.White => Colour.White,
        _ => new Colour(0, 0, 0, 0),
    };

    public int GetPriority() => priority;

    public char GetSymbol() => symbol;

    public Colour GetSymbolColor() => color;

    public Colour GetBackgroundColor() => background;

    /// <summary>Looks for the rule of a kind.</summary>
    public void InitializeMethod(Type type) => conditionMethod = Array.Find(
        type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic),
        static method => method.Name == ConditionName && method.ReturnType == typeof(bool)
            && method.GetParameters() is [var only] && only.ParameterType == typeof(SlotSettings));

    /// <summary>Whether a cell is to be marked.</summary>
    public bool Condition(SlotSettings slot) => conditionMethod?.Invoke(null, [slot]) is true;
}
