using System.Globalization;
using System.Numerics;
using Ostrel.Preferences;
using Ostrel.Scenes;
using Velmora.AppShell.Toasts;
using Velmora.ClientCore.Sound;

namespace Velmora.Economy.Wallet;

/// <summary>Boosters come with the levels. One that the player has had is never locked again.</summary>
public static class BoosterLock
{
    private const string UnlockedKey = "unlock_goods_";

    private static readonly Vector2 ToastPlace = new(0, 90);

    public static bool IsLocked(int goodsId)
    {
        string key = string.Create(CultureInfo.InvariantCulture, $"{UnlockedKey}{goodsId}");
        bool isLocked = PreferenceStore.GetInt(key) < 1
            && MUserInfoManager.Instance.GetLevel() < StoreManager.Instance.GetTableGoods(goodsId)?.UnlockLevel
            && MUserInfoManager.Instance.GetGoodsCount(goodsId) < 1;
        if (!isLocked)
        {
            PreferenceStore.Set(key, 1);
        }

        return isLocked;
    }

    /// <summary>The level that opens it, as it stands on the lock.</summary>
    public static string GetLevelText(int goodsId) => string.Create(CultureInfo.CurrentCulture, $"Lv.{StoreManager.Instance.GetTableGoods(goodsId)?.UnlockLevel}");

    /// <summary>Answers a tap on the lock.</summary>
    public static void Refuse(int goodsId, Transform button)
    {
        MixingDesk.Play("refusal");
        ToastManager.Instance.ShowCustomMessage(GetLevelText(goodsId), button, ToastPlace);
    }
}
