using Ostrel.Routines;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.SceneSwitch;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Loading;
using Velmora.Level.Session;

namespace Stage.Samples;

/// <summary>The first level with a win streak and a medal pass to lose; the back key is pressed as soon as it begins.</summary>
public sealed class LevelLeft : Sample
{
    public override string About => "what the back key asks in a level when there is much to lose";

    protected override void OnCreate()
    {
        WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = true;
        WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = 2;
        OneTimePassMgr.Instance.m_OneTimePassInfo.IsOneTimePassActived = true;
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 5);
        LevelsManager.Instance.StartLevel(1);
        GameBase.Instance.StartRoutine(PressBackKey());
    }

    private static IEnumerator<Wait> PressBackKey()
    {
        yield return Wait.Until(static () => SessionInfo.current is { rule: { GuideAppearIfHas: true } } && !GameBase.Instance.IsSwitching);
        yield return Wait.Seconds(.5f);
        BackEventManager.Instance.Back();
    }
}
