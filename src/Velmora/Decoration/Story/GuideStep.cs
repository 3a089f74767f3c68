using Ostrel.UI;

namespace Velmora.Decoration.Story;

/// <summary>What the guide asks for.</summary>
/// <param name="Id">The step, in the table of the guide.</param>
/// <param name="Buttons">The controls of which one has to be pressed.</param>
/// <param name="Choice">Those by which the player chooses what stands in the room. They answer, too, and as long as there are any, nothing is dark.</param>
public sealed record GuideStep(int Id, IReadOnlyList<Button> Buttons, IReadOnlyList<Button> Choice);
