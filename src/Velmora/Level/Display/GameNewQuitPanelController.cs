using System.Globalization;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Resources;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>The same question, with the streak and the medals that would be lost.</summary>
public sealed class GameNewQuitPanelController : GameQuitPanelController
{
    private const int MedalPictures = 4;

    private int retryCount = 1;

    private static OneTimePassMgr Pass => OneTimePassMgr.Instance;

    protected override void Show()
    {
        base.Show();
        var items = Node.Find("BaseBoard/ItemContainer");
        items.DestroyChildren();
        Add("LifeItem", items);
        int streak = WinStreekMgr.Instance.IsWinStreekActived() ? WinStreekMgr.Instance.lastStreakLevel : 0;
        if (streak > 0)
        {
            Add($"WinSteakItem{streak}", items);
        }

        if (Pass.isActiveStart())
        {
            retryCount = SessionInfo.current.played.Attempt;
            var medals = Add("OnePassItem", items);
            medals.Get<Image>("Icon").Sprite = AssetLoaderUtils.GetSprite(
                AssetLoaderUtils.publictexture_prefix,
                $"ui_onepass_icon_medal{Math.Clamp(retryCount, 1, MedalPictures)}");
            medals.Get<Label>("Amount").Text = Pass.AddRewardCount(retryCount).ToString(CultureInfo.CurrentCulture);
            Report(OpsEventAction.QuitPopup);
        }

        string message = !Pass.isActiveStart() ? "UI_EVENT_STREAK_PLAY_ON_Msg" : streak > 0 ? "UI_ONE_THROUGH_End_2" : "UI_ONE_THROUGH_End_1";
        Node.Get<Label>("BaseBoard/LoseText").Text = LocaleConfigManager.Instance.GetLocalizedString("&key." + message);
    }

    protected override void Answer(bool quits)
    {
        Report(quits ? OpsEventAction.QuitYes : OpsEventAction.QuitNo);
        base.Answer(quits);
    }

    private static Scenode Add(string name, Scenode row)
    {
        var item = AssetLoaderUtils.GetScenode(Prefab_Item_Prefix + name)!.Instantiate(row);
        TextLocaleHelper.SetTextLocale(item);
        return item;
    }

    private void Report(int action)
    {
        if (Pass.isActiveStart())
        {
            var info = Pass.m_OneTimePassInfo;
            TessalyCommon.Instance.m_BI.OpsEventActionBI(
                action,
                info.OneTimePlayCount,
                OpsEventType.OneTimePass,
                retryCount.ToString(CultureInfo.InvariantCulture),
                "",
                isAuto: false,
                info.currentActivityId);
        }
    }
}
