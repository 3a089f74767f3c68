using System.Globalization;
using Ostrel.Preferences;

namespace Velmora.Economy.Wallet;

/// <summary>Boosters come with the levels. One that the player has had is never locked again.</summary>
public static class BoosterLock
{
    private const string UnlockedKey = "unlock_goods_";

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
}
