using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;

namespace Velmora.Events.ChestChallenge;

/// <summary>Shows what the player has found in a chest or a box. It is his already. It is opened with a reward text, see <see cref="RewardText"/>.</summary>
public sealed class GameChestRewardPanelController : PopWindow<string>
{
    private const int ArrivalSound = 100103;
    private const int MostInARow = 4;
    private const float RowHeight = 140;
    private const float OtherHeight = 352;
    private const float TimeBetweenGifts = .12f;

    protected override void Initialize() => Node.Get<Button>("Panel/ConfirmButton").Clicked.Add(() => CloseWith(true));

    protected override void Show()
    {
        var gifts = RewardText.Read(Data).GroupBy(static gift => gift.Goods, static gift => gift.Count).ToList();
        int rows = Math.Max((gifts.Count + MostInARow - 1) / MostInARow, 1);
        var panel = Node.Find("Panel");
        panel.Rect.Size = panel.Rect.Size with { Y = OtherHeight + rows * RowHeight };
        var grid = panel.Get<Grid>("ChestReward");
        grid.CellSize = new Vector2(124, RowHeight);
        var template = ResourcesManager.Instance.LoadResource<Scenode>(Prefab_Item_Prefix + "ChestGift")!;
        float delay = .25f;
        foreach (var gift in gifts)
        {
            var item = template.Instantiate(grid.Node);
            item.Get<Image>("AwardImage").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(gift.Key);
            item.Get<Label>("AwardNumText").Text = gift.Key == GoodsId.InfiniteLife
                ? CommonUtil.TimeFormatForInfiniteLife(gift.Sum())
                : string.Create(CultureInfo.CurrentCulture, $"x{gift.Sum()}");
            item.Transform.LocalScale = default;
            item.Transform.ScaleTo(1, .35f, Eases.BackOut).After(delay);
            delay += TimeBetweenGifts;
        }

        TessalyCommon.Instance.m_Music.PlaySound(ArrivalSound);
    }
}
