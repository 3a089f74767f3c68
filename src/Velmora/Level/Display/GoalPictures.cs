using Ostrel.Drawing;
using Velmora.Board.Colours;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Wallet;

namespace Velmora.Level.Display;

/// <summary>The small pictures by which goals are shown.</summary>
public static class GoalPictures
{
    /// <summary>The element whose goals ask for colours.</summary>
    private const int Tile = 21;

    /// <param name="goalId">The element.</param>
    /// <param name="color">Tells tiles apart; it means nothing for others.</param>
    public static Sprite? Find(int goalId, ItemColor color)
    {
        string? name = goalId == Tile ? color.ToString().ToLowerInvariant() : StoreManager.Instance.GetMatchElementById(goalId)?.goalIcon;
        return string.IsNullOrEmpty(name) ? null : AssetLoaderUtils.GetSprite(AssetLoaderUtils.featureIcon_prefix, "fetureIcon_" + name);
    }
}
