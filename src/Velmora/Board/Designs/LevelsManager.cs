using Velmora.ClientCore.Base;

namespace Velmora.Board.Designs;

/// <summary>Finds the design of a level by its number, and starts levels.</summary>
public sealed class LevelsManager : BaseManager<LevelsManager>
{
    /// <summary>The design of the level that is played, or about to be.</summary>
    public LevelDesign? currLevelDesign { get; set; }
}
