using System.Runtime.CompilerServices;

namespace Ostrel.Hosting;

/// <summary>
/// Takes the place of a static variable: the field is static and read-only, the value belongs to the
/// running game. Hot loops keep the value in a local.
/// </summary>
/// <param name="create">Makes the first value when it is asked for; without it that is the type's default.</param>
public sealed class PerGame<T>(Func<T>? create = null)
{
    /// <summary>Its place among the values of each game.</summary>
    private readonly int _number = SlotNumbers.Take();

    public T Value
    {
        get => Box.Value!;
        set => Box.Value = value;
    }

    /// <summary>The value by reference, for counters and structs.</summary>
    public ref T Reference => ref Box.Value!;

    private StrongBox<T> Box
    {
        get
        {
            var game = RunningGame.Current;
            return game.FindValue<T>(_number) ?? game.AddValue(_number, create == null ? default! : create());
        }
    }
}
