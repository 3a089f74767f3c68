/*
 * Searches one fixed table of goods, by id for a picture or by mail name for an id. A mail's
 * picture takes both steps in turn.
 */
using Ostrel.Drawing;
using Velmora.ClientCore.Resources;

namespace Velmora.Economy.Wallet;

/// <summary>The large pictures of goods, and the names by which mails call them.</summary>
public static class MatchUI_Utils
{
    /// <summary>
    /// Ids must stay above 0, because ParseEmailRewardType takes 0 for no match. Of rows sharing an
    /// id or name, the first wins.
    /// </summary>
    private static readonly (int Goods, string Sprite, string Reward)[] Known =
    [
        (GoodsId.Coin, "goods_show_ui_public_coins_big", "coin"),
        (GoodsId.Life, "goods_ui_lobby_icon_life", "energy"),
        (GoodsId.Cash, "goods_banknode", "cash"),
        (GoodsId.InfiniteLife, "goods_energy", "energy_infinite"),
        (GoodsId.Rocket, "goods_rocket", "rocket"),
        (GoodsId.Bomb, "goods_bomb", "bomb"),
        (GoodsId.ColourBomb, "goods_magnet", "disco"),
        (GoodsId.Hammer, "goods_show_hammer", "hammer"),
        (GoodsId.Row, "goods_show_glove", "cropper"),
        (GoodsId.Column, "goods_show_biggerRocket", "weight"),
        (GoodsId.BigBomb, "goods_show_postpositionbomb", "block_buster"),
        (GoodsId.Medal, "ui_onepass_icon_medal2", "medal"),
    ];

    /// <summary>
    /// A failed search yields a default tuple with a null Sprite, so ids without a row, such as
    /// 402, give null.
    /// </summary>
    public static Sprite? GetGoodsIconSpriteByID(int id) =>
        Array.Find(Known, entry => entry.Goods == id) is { Sprite: { } name } ? AssetLoaderUtils.GetSprite(AssetLoaderUtils.goods_prefix, name) : null;

    /// <summary>The goods that a mail calls by that name; -1 when there are none.</summary>
    public static int ParseEmailRewardType(string? rewardType) =>
        Array.Find(Known, entry => entry.Reward == rewardType) is { Goods: > 0 and var goods } ? goods : -1;

    /// <summary>
    /// "disco" becomes 102, then "goods_magnet"; an unknown name becomes -1, which no row has,
    /// hence null.
    /// </summary>
    public static Sprite? GetSpriteByEmailRewardType(string? rewardType) => GetGoodsIconSpriteByID(ParseEmailRewardType(rewardType));
}
