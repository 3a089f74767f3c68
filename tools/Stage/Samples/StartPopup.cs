using Velmora.AppShell.Windows;
using Velmora.Economy.Wallet;
using Velmora.Events.WinStreak;

namespace Stage.Samples;

/// <summary>The popup in front of a level for a player who has some boosters and has won twice in a row.</summary>
public sealed class StartPopup : Sample
{
    public override string About => "the popup in front of level 24, with boosters and a win streak";

    protected override void OnCreate()
    {
        var wallet = MUserInfoManager.Instance;
        wallet.SetLevel(24);
        wallet.SetGoodsCount(GoodsId.Rocket, 2);
        wallet.SetGoodsCount(GoodsId.Bomb, 1);
        WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = true;
        WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = 2;
        PopWindowBuilder.Pop(PopName.GameStartPanel);
    }
}
