using Ostrel.Hosting;

namespace Ostrel.UI;

/// <summary>The sounds of the widgets, by the names that templates give them. The game decides how they are played.</summary>
public static class UiSounds
{
    private static readonly PerGame<Action<string>?> Player = new();

    public static void SetPlayer(Action<string> play) => Player.Value = play;

    public static void Play(string name)
    {
        if (name.Length > 0)
        {
            Player.Value?.Invoke(name);
        }
    }
}
