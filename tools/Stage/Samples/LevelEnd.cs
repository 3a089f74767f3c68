using Velmora.Level.Loading;

namespace Stage.Samples;

/// <summary>The first level with so few tiles to collect that one tap on red wins it.</summary>
public sealed class LevelEnd : Sample
{
    public override string About => "a level that one tap on red tiles wins";

    protected override void OnCreate()
    {
        var levels = LevelsManager.Instance;
        levels.loadLevel(1);
        var design = levels.currLevelDesign!.Clone();
        design.goals[0]["count_0"].Float = 4;

        // From the third level on the bonus can be skipped.
        design.number = 3;
        levels.StartLevel(design);
    }
}
