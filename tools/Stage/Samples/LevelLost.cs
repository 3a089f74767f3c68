using Velmora.Economy.Wallet;
using Velmora.Level.Loading;

namespace Stage.Samples;

/// <summary>The first level with two moves: the dog is afraid, and after the second one beaten.</summary>
public sealed class LevelLost : Sample
{
    public override string About => "a level that the second move loses";

    protected override void OnCreate()
    {
        var levels = LevelsManager.Instance;
        levels.loadLevel(1);
        var design = levels.currLevelDesign!.Clone();
        design.movesCount = 2;
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, 5000);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 5);
        levels.StartLevel(design);
    }
}
