using Ostrel.UI;

namespace Velmora.Decoration.Story;

/// <summary>What the guide asks for.</summary>
/// <param name="Id">The step, in the table of the guide.</param>
/// <param name="Buttons">The controls of which one has to be pressed.</param>
/// <param name="IsBright">Whether the player sees the room, for which he chooses something.</param>
public sealed record GuideStep(int Id, IReadOnlyList<Button> Buttons, bool IsBright);
