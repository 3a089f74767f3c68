using Velmora.Board.Colours;
using Velmora.Level.Loading;

namespace Stage.Samples;

/// <summary>One row of the first level, where nothing falls in: when its two red tiles are gone, no colour is there twice.</summary>
public sealed class LevelStuck : Sample
{
    public override string About => "a level that has no move left after the first one";

    protected override void OnCreate()
    {
        var levels = LevelsManager.Instance;
        levels.loadLevel(1);
        var design = levels.currLevelDesign!.Clone();
        design.colorCount = ItemColorUtils.physiscalColors.Length;
        design.slots.RemoveAll(static slot => slot.position.y != 2);
        foreach (var slot in design.slots)
        {
            slot.content.RemoveAll(static piece => piece.name == "Generator");
            slot.chip!["color"].ItemColor = ItemColorUtils.physiscalColors[Math.Max(slot.position.x - 1, 0)];
        }

        levels.StartLevel(design);
    }
}
