using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Level.Rules;

namespace Velmora.Level.Entry;

/// <summary>
/// Stands in front of a level, with the boosters that can be taken along. The answer is true when the player wants to begin and
/// has a life for it; without one he is offered some first.
/// </summary>
public abstract class EntryPanel : PopWindow
{
    /// <summary>The packages of the shop that sell the boosters, and the templates by which the level knows them.</summary>
    private static readonly (int Package, string Template)[] Boosters =
        [(1000, "AddHorvGrayBombBooster"), (1001, "AddGrayBombBooster"), (1002, "AddDisoBombBooster")];

    protected override void Initialize()
    {
        Node.Get<Button>("PlayButton").Clicked.Add(PlayGameClick);
        Node.Get<Label>("BaseBoard/TitleText").Text =
            LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_MATCH_HUD_Level", PlayedLevel.GetNext().Title);
    }

    protected override void Show()
    {
        LevelHelper.Instance.Reset();
        RestartConfig.Instance.Reset();
        var row = Node.Find("ItemContainer");
        var template = ResourcesManager.Instance.LoadResource<Scenode>(Prefab_Item_Prefix + nameof(FrontBoosterItem))!;
        foreach (var (package, booster) in Boosters)
        {
            var item = template.Instantiate(row).GetOrAdd<FrontBoosterItem>();
            item.SetData(package, booster);
            item.Buying.Add(StepAsideFor);
        }
    }

    private void PlayGameClick()
    {
        if (MLifeManager.Instance.InfiniteLife() || MUserInfoManager.Instance.GetEnergys() > 0)
        {
            CloseWith(true);
        }
        else
        {
            StepAsideFor(TessalyCommon.Instance.m_UI.ShowAddStrengthUI());
        }
    }
}
