/*
 * Builds a BiEventDecoration message for what happens in the game and hands it to BIManager. The
 * overrides pass Report a function that makes the message; Report runs it once the saved game is
 * there, adds the player's standing and sends it. For positions, ReportTable says which event
 * belongs to them, ReportWords fills in its texts, and ReportedSteps holds back a step that has
 * been reported before. Calls to the DataProvider go to another service and carry no such message.
 */
using Ostrel.Hosting;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Storage;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
using Velmora.Net.Purchases;
using Velmora.Net.Reports;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Analytics;

/// <summary>Tells the game's server what players do. Whatever goes wrong here ends here: the game never notices.</summary>
public sealed class TessalyBI : TessalyBIBase
{
    /// <summary>
    /// Made at first use, which happens inside Report, so a missing table ends in the log. Lazy
    /// keeps that exception and throws it again at each later use; reports that don't need the
    /// table still go out.
    /// </summary>
    private readonly Lazy<ReportTable> table = new(static () => new ReportTable());

    /// <summary>How the player stands.</summary>
    public static void SetBICommon(BiEventDecoration.Types.Common common)
    {
        var player = MUserInfoManager.Instance;
        common.Coin = (ulong)player.GetCoins();
        common.Cash = (ulong)player.GetCashs();
        common.Energy = (ulong)player.GetEnergys();
        // GetLevel is the level still to be won, so a player at level 12 is reported with 11.
        common.MaxMatch3Level = (uint)(player.GetLevel() - 1);
        common.CurrentHouseId = (uint)ReportWords.GetRoomID();
        common.CurrentHouseCompletion = (uint)LocalDataBaseMamager.Instance.GetNowRoomTaskFinishedCount();
        common.Offline = !SdkContext.Current.Server.HasNetwork;
        common.SettingLanguage = LocaleConfigManager.Instance.CurrentLocale.Replace("locale", "", StringComparison.Ordinal);
    }

    /// <summary>Tells the attribution service, and nobody else, what was paid in dollars.</summary>
    public static void Adjust_Purchase_BI(float price) =>
        SdkContext.Current.DataProvider?.TrackEvent("purchase", 0, FormattableString.Invariant($$"""{"priceUS":{{price}}}"""));

    /// <summary>
    /// The social login is tracked inside the function, too, so it waits for the saved game like
    /// the report itself.
    /// </summary>
    public override void BI_Login(bool bindFacebook) => Report(() =>
    {
        if (bindFacebook)
        {
            SdkContext.Current.DataProvider?.TrackEvent("social_login", 0, "{}");
        }

        return new BiEventDecoration { LoginEvent = new() };
    });

    /// <summary>
    /// Protobuf's text fields throw on null, so a missing text becomes an empty one here and in the
    /// other reports.
    /// </summary>
    public override void GeneralGameEvent_BI(BiEventDecoration.Types.GameEventType type, string data, string data2, string data3) =>
        Report(() => new BiEventDecoration
        {
            GameEvent = new() { GameEventType = type, Data1 = data ?? "", Data2 = data2 ?? "", Data3 = data3 ?? "" },
        });

    public override void DownloadFile_BI(BiEventDecoration.Types.GameEventType type, string fileName, string downloadBytes, string reason) =>
        GeneralGameEvent_BI(type, fileName, downloadBytes, reason);

    /// <summary>
    /// The step is noted only after sending, so one whose sending throws is tried again when its
    /// position next comes. The second lookup can't give null: it runs only if the first found a
    /// row, and the table keeps its rows. Rows from "events" have no step and are reported each
    /// time, except for NewElementTips, which counts by player level.
    /// </summary>
    public override void BIListening(TessalyPosData pos) => Report(
        () => table.Value.TryGetEvent(pos.m_Pos) is { } row && !ReportedSteps.IsDone(pos.m_Pos, row.Step)
            ? new BiEventDecoration { GameEvent = Describe(row, pos) }
            : null,
        () => ReportedSteps.Note(pos.m_Pos, table.Value.TryGetEvent(pos.m_Pos)!.Step));

    public override void ItemChange_BI(BiEventDecoration.Types.Item type, int originCount, int addCount, TessalyPosData data, int typeId) => Report(() =>
    {
        var change = new BiEventDecoration.Types.ItemChange { Item = type, Amount = addCount, Current = (ulong)originCount };
        // A position without a row is still reported, with the default reason and empty texts.
        // Current is originCount as given, without addCount.
        if (table.Value.TryGetItemChange(data.m_Pos) is { } row)
        {
            change.Reason = row.Reason;
            change.Data = ReportWords.Fill(row.Data, data);
            change.ExtraData = ReportWords.Fill(row.ExtraData, data);
            change.Data2 = ReportWords.Fill(row.Data2, data);
        }

        return new BiEventDecoration { ItemChange = change };
    });

    /// <summary>
    /// A position not listed here is still sent, with an empty status.
    /// </summary>
    public override void Ads_BI(TessalyPos pos, string type, uint placement) => Report(() => new BiEventDecoration
    {
        AdEvent = new()
        {
            AdStatus = pos switch
            {
                TessalyPos.PopAdsWindow => "pop",
                TessalyPos.StartPlayAds => "start",
                TessalyPos.FinishRewarded => "finished",
                TessalyPos.QuitAdsHalfWay => "quit",
                TessalyPos.AdsLoadFailed => "fail",
                _ => "",
            },
            AdType = type ?? "",
            AdPlaceId = placement,
            BufferCountInterstitial = (uint)TessalyCommon.Instance.m_Ads.GetInterstitialBufferCount(),
            BufferCountVideo = (uint)TessalyCommon.Instance.m_Ads.GetRewardBufferCount(),
        },
    });

    /// <summary>What the player has paid in all has been noted in his saved game by then.</summary>
    public override void IAPSucceedEvent(bool isPackage, string productId, float price, int amount, object? product) => Report(() =>
    {
        // A product that is null or of another type is replaced by an empty StoreProduct, so the
        // purchase is reported all the same, with the ID and dollar price from the arguments.
        var bought = product as StoreProduct ?? new StoreProduct("");
        // Rounding matters for the cents: as a float, 4.99 times 100 lies just below 499, and the
        // cast alone would make it 498. A package counts as 1 whatever the amount is.
        return new BiEventDecoration
        {
            IapEvent = new()
            {
                TransactionId = bought.TransactionId,
                ProductId = productId ?? "",
                ProductType = isPackage ? 1u : 0,
                ProductCount = isPackage ? 1 : (ulong)amount,
                PriceLocal = (float)bought.Price,
                PriceCurrency = bought.Currency,
                PriceUsCents = (uint)MathF.Round(price * 100),
            },
        };
    });

    public override void Decoration_BI(
        TessalyPos pos,
        int roomID,
        int enterRoomTime,
        int uncompletePositionNumber,
        int itemID,
        int itemStyle,
        int changeStypeTimesBeforeConfirm,
        int changeStyleTimes) => Report(() =>
    {
        var step = new BiEventDecoration.Types.Decoration { RoomId = (uint)roomID, RoomEnterTime = (uint)enterRoomTime };
        // Each case fills only the fields that belong to its feature; the others keep their
        // protobuf defaults. CompleteRoom takes back the enter time set above.
        switch (pos)
        {
            case TessalyPos.EnterRoom or TessalyPos.OpenBluePrint:
                step.Feature = pos == TessalyPos.EnterRoom ? "enter_room" : "open_blueprint";
                step.RoomTask = (uint)uncompletePositionNumber;
                break;
            case TessalyPos.FirstTimeBuyDecoStyle or TessalyPos.ChangeStyle:
                step.Feature = pos == TessalyPos.ChangeStyle ? "change_style" : "purchase_style";
                step.RoomItemId = (ulong)itemID;
                step.ItemStyleId = (ulong)itemStyle;
                step.ItemDecisionTime = (uint)changeStypeTimesBeforeConfirm;
                step.ItemChangeTime = pos == TessalyPos.ChangeStyle ? (uint)changeStyleTimes : 0;
                break;
            case TessalyPos.CompleteRoom:
                step.Feature = "complete_room";
                step.RoomEnterTime = 0;
                break;
            default:
                // Null makes Report send nothing, so a new position needs its own case here.
                return null;
        }

        return new BiEventDecoration { Decoration = step };
    });

    /// <summary>
    /// Other events count rounds from 0, so their round 0 is reported as 1, while a WinStreak round
    /// 3 stays 3. The casts to enums don't check the numbers.
    /// </summary>
    public override void OpsEventActionBI(int action, int round, int eventType, string data1, string data2, bool isAuto, string eventId) =>
        Report(() => new BiEventDecoration
        {
            OpsEvent = new()
            {
                EventId = eventId ?? "",
                EventType = (BiEventDecoration.Types.OpsEventType)eventType,
                EventAction = (BiEventDecoration.Types.OpsEventAction)action,
                IsAuto = isAuto,

                // Streaks and passes count from 1 by themselves.
                Round = (uint)(eventType is OpsEventType.WinStreak or OpsEventType.OneTimePass ? round : round + 1),
                Data1 = data1 ?? "",
                Data2 = data2 ?? "",
            },
        });

    /// <summary>
    /// The caller's own message is sent, and Report replaces its Common; null sends nothing.
    /// </summary>
    public override void MatchLevel_BI(BiEventDecoration level) => Report(() => level);

    private static BiEventDecoration.Types.GameEvent Describe(EventRow row, TessalyPosData pos)
    {
        var report = new BiEventDecoration.Types.GameEvent { GameEventType = row.Event };
        // With Needs at 2 and one detail given, only the event type goes out. Null details count
        // as 0, so a row that needs none is still filled, and "$0" then gives an empty text.
        if ((pos.m_Params?.Length ?? 0) >= row.Needs)
        {
            report.Data1 = ReportWords.Fill(row.Data1, pos);
            report.Data2 = ReportWords.Fill(row.Data2, pos);
            report.Status = ReportWords.Fill(row.Status, pos);
            report.Duration = ReportWords.FillTime(row.Duration, pos);
            report.IsAuto = ReportWords.Holds(row.Auto, pos);
        }

        return report;
    }

    /// <summary>Before the saved game is there nobody plays, and a second start beside the first never gets one.</summary>
    /// <param name="create">Gives null when there is nothing to report.</param>
    private static void Report(Func<BiEventDecoration?> create, Action? afterwards = null)
    {
        // Checked before create runs, since the functions and SetBICommon read the saved game's
        // managers.
        if (!StorageManager.Instance.Inited)
        {
            return;
        }

        try
        {
            if (create() is { } report)
            {
                // Common is set last, so it shows the player as he stands at sending, not when the
                // message was begun.
                SetBICommon(report.Common = new());
                BIManager.Instance.SendEvent(report);
                // Reached only if SendEvent didn't throw. Should this throw itself, the report is
                // already out and may be sent again later.
                afterwards?.Invoke();
            }
        }
        catch (Exception error)
        {
            Log.Error($"Something could not be reported: {error}");
        }
    }
}
