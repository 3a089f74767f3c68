using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;
using Velmora.Level.Session;

namespace Velmora.Tests.Interruptions;

/// <summary>Watches that nobody pays without getting something for it.</summary>
internal sealed class Till
{
    /// <summary>Looks within which it has to come.</summary>
    private const int Patience = 100;

    private static readonly int[] Goods = [GoodsId.Rocket, GoodsId.Bomb, GoodsId.ColourBomb, GoodsId.Hammer, GoodsId.Row, GoodsId.Column, GoodsId.BigBomb];

    private int money;
    private int[] things = [];
    private int[]? unpaid;
    private int since;

    private static int Money => MUserInfoManager.Instance.GetCoins() + MUserInfoManager.Instance.GetCashs();

    /// <summary>What money can buy: goods, lives, moves, another round of the pass, and furniture.</summary>
    private static int[] Things =>
    [
        .. Goods.Select(MUserInfoManager.Instance.GetGoodsCount),
        MUserInfoManager.Instance.GetEnergys(),
        SessionInfo.current?.rule?.RemainMoves ?? 0,
        OneTimePassMgr.Instance.m_OneTimePassInfo.OneTimePlayCount,
        StorageManager.Instance.GetStorage<StorageDeco>().TaskData.AllTask.Sum(static room => room.ListRoomTask.Count(static task => task.TaskState == RoomTaskState.Finished)),
    ];

    /// <summary>Another game has begun.</summary>
    public void Reset() => (money, things, unpaid) = (Money, Things, null);

    /// <returns>Whether something was paid for and hasn't come.</returns>
    public bool IsOwing()
    {
        var (before, had) = (money, things);
        (money, things) = (Money, Things);
        if (money < before && unpaid == null)
        {
            (unpaid, since) = (had, 0);
        }

        if (unpaid is { } last && things.Zip(last).Any(static pair => pair.First > pair.Second))
        {
            unpaid = null;
        }

        return unpaid != null && ++since > Patience;
    }
}
