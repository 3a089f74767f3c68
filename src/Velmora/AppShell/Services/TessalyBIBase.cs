/*
 * Holds the calls by which the game reports what happens, from logins to purchases, with empty
 * bodies throughout. TessalyCommon starts with an instance of it as m_BI, so a report made before
 * SetInstances has installed a derived service is dropped without an error or a later replay.
 */
using Velmora.AppShell.Positions;
using VornixSDK.Network.API.Protocol;

namespace Velmora.AppShell.Services;

/// <summary>Analytics. This one keeps everything to itself.</summary>
public class TessalyBIBase
{
    public virtual void BI_Login(bool bindFacebook)
    {
    }

    public virtual void GeneralGameEvent_BI(BiEventDecoration.Types.GameEventType type, string data, string data2, string data3)
    {
    }

    public virtual void DownloadFile_BI(BiEventDecoration.Types.GameEventType type, string fileName, string downloadBytes, string reason)
    {
    }

    public virtual void ItemChange_BI(BiEventDecoration.Types.Item type, int originCount, int addCount, TessalyPosData data, int typeId)
    {
    }

    /// <summary>
    /// InvokeTessalyCommonPosEvent fills in only m_Pos, while TessalyUI's Report sets m_Params too,
    /// so an override has to cope with positions that come without details.
    /// </summary>
    public virtual void BIListening(TessalyPosData pos)
    {
    }

    public virtual void Ads_BI(TessalyPos pos, string type, uint placement)
    {
    }

    public virtual void IAPSucceedEvent(bool isPackage, string productId, float price, int amount, object? product)
    {
    }

    public virtual void Decoration_BI(
        TessalyPos pos,
        int roomID,
        int enterRoomTime,
        int uncompletePositionNumber,
        int itemID,
        int itemStyle,
        int changeStypeTimesBeforeConfirm,
        int changeStyleTimes)
    {
    }

    public virtual void OpsEventActionBI(int action, int round, int eventType, string data1, string data2, bool isAuto, string eventId)
    {
    }

    /// <summary>An attempt at a level has ended.</summary>
    public virtual void MatchLevel_BI(BiEventDecoration level)
    {
    }
}
