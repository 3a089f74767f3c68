/*
 * Draws the seven days of the bonus calendar and hands out today's gift. Initialize writes the day
 * names and gifts, which depend only on the table; Show asks BonusCalendar.Open which day it is,
 * which may start a new calendar, and keeps the answer in today for Collect. The button and the
 * back key both end in Collect, which books the gift, shows the tick and then closes into the
 * panel that presents the goods.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Timing;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.DailyBonus;

/// <summary>The calendar of gifts. There is no way out but taking today's, and it is over when that has flown to the player's counters.</summary>
public sealed class GameDailyAwardPanelController : PopWindow
{
    /// <summary>So long one sees the tick on what one has taken.</summary>
    private const float TimeToSee = .3f;

    private const float PaleIcon = .5f;
    private const float PaleText = .55f;

    private readonly Scenode[] tiles = new Scenode[BonusCalendar.Length];
    private int today;
    /// <summary>
    /// Set by the first Collect and not reset, so button and back key together collect once, also
    /// during the pause before the panel closes.
    /// </summary>
    private bool alreadyClick;

    public override bool OnBack()
    {
        Collect();
        return true;
    }

    protected override int OpenSound => TessalyCommonConst.DailyReward_Sound_ID;

    protected override void Initialize()
    {
        isPlayDefaultCloseAudio = false;
        Node.Get<Button>("BtnGet").Clicked.Add(Collect);
        for (int i = 0; i < tiles.Length; i++)
        {
            tiles[i] = Node.Find($"AwardGroup/AwardItem{i}");
            tiles[i].Get<Label>("TitalLabel").Text = LocaleConfigManager.Instance.GetLocalizedStringWithFormat(
                "&key.UI_POPUP_DAILY_Day",
                (i + 1).ToString(CultureInfo.CurrentCulture));
            var gifts = BonusCalendar.GetGifts(i);
            // Six tiles have one place for a gift, the last has two. Where the table has no gift,
            // the default (0, 0) arrives and SetGift leaves the number empty.
            if (i < tiles.Length - 1)
            {
                SetGift(tiles[i], gifts.FirstOrDefault());
            }
            else
            {
                SetGift(tiles[i].Find("Goods0"), gifts.FirstOrDefault());
                SetGift(tiles[i].Find("Goods1"), gifts.ElementAtOrDefault(1));
            }
        }
    }

    protected override void Show()
    {
        today = BonusCalendar.Open(out bool isCollected);
        for (int i = 0; i < tiles.Length; i++)
        {
            // With today = 2 and its gift not yet taken, tiles 0 and 1 are over, tile 2 has the
            // frame and 3 to 6 are plain. Once it is taken, tile 2 is over too and no tile has the
            // frame.
            ShowState(tiles[i], isOver: i < today || (i == today && isCollected), isToday: i == today && !isCollected);
        }

        // It ends where the panel does.
        var light = Node.Find("AwardGroup/Light");
        light.SetActive(!isCollected);
        light.Rect.AnchoredPosition = tiles[today].Rect.AnchoredPosition;
        light.Rect.Size = tiles[today].Rect.Size + new Vector2(100);
    }

    private static void SetGift(Scenode place, (int Goods, int Count) gift)
    {
        place.Get<Image>("GoodsIcon").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(gift.Goods);
        place.Get<Label>("Count").Text = gift.Count > 0 ? GoodsText.GetCount(gift.Goods, gift.Count) : "";
    }

    private static void ShowState(Scenode tile, bool isOver, bool isToday)
    {
        tile.Find("Bg/Frame").SetActive(isToday);
        tile.Find("HasGet").SetActive(isOver);
        // Picked by name, as the last tile has two such icons and its other images must keep their
        // strength.
        foreach (var icon in tile.GetAll<Image>().Where(static image => image.Node.Name == "GoodsIcon"))
        {
            icon.Alpha = isOver ? PaleIcon : 1;
        }

        foreach (var text in tile.GetAll<Label>())
        {
            text.Alpha = isOver ? PaleText : 1;
        }
    }

    private void Collect()
    {
        if (alreadyClick)
        {
            return;
        }

        alreadyClick = true;
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.ClosePanel_Sound_ID);
        // The gift is booked before the animation starts; the lines only tell the next panel what
        // to show. They are empty when the day was already collected.
        var lines = BonusCalendar.Collect(today);
        var tick = tiles[today].Find("HasGet");
        tick.SetActive(true);
        tick.Transform.LocalScale = new Vector3(.3f);
        tick.Transform.ScaleTo(1, .2f, Eases.BackOut);
        TimeSheduler.Schedule(this, TimeToSee, () => CloseInto(AddGoodsPanelController.Show(lines)));
    }
}
