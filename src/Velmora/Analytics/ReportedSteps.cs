using System.Reflection;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Wallet;

namespace Velmora.Analytics;

/// <summary>What is reported once in the life of a saved game.</summary>
internal static class ReportedSteps
{
    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    /// <param name="pos">A new piece is explained once for each level that the player has reached.</param>
    /// <param name="step">A step of his first hours, or null.</param>
    public static bool IsDone(TessalyPos pos, string? step) =>
        pos == TessalyPos.NewElementTips ? Saved.NewElementTipsCompleteList.Contains(MUserInfoManager.Instance.GetLevel())
        : step != null && (bool)Find(step).GetValue(Saved.FunnelData)!;

    public static void Note(TessalyPos pos, string? step)
    {
        if (pos == TessalyPos.NewElementTips)
        {
            Saved.NewElementTipsCompleteList.Add(MUserInfoManager.Instance.GetLevel());
        }
        else if (step != null)
        {
            Find(step).SetValue(Saved.FunnelData, true);
        }
    }

    private static PropertyInfo Find(string step) =>
        typeof(StorageFunnel).GetProperty(step) ?? throw new MissingMemberException(nameof(StorageFunnel), step);
}
