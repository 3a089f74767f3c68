using Microsoft.Data.Sqlite;
using VornixSDK.Network.API.Protocol;
using static VornixSDK.Network.API.Protocol.Payment.Types;

namespace Velmora.Server.Calls;

/// <summary>
/// Purchases: prepared, verified, fulfilled. Whatever answer gets lost, the game can ask again; but what was paid once is honoured for one payment only.
/// </summary>
internal sealed class PaymentCalls(ServerContext context)
{
    private const int LongestReceipt = 100_000;

    public void AddTo(CallTable calls)
    {
        calls.Add<CPreparePayment, SPreparePayment>(Prepare);
        calls.Add<CVerifyPayment, SVerifyPayment>(Verify);
        calls.Add<CFulfillPayment, SFulfillPayment>(Fulfill);
        calls.Add<CListUnfulfilledPayments, SListUnfulfilledPayments>(ListUnfulfilled);
    }

    private SPreparePayment Prepare(long player, CPreparePayment request)
    {
        Refusal.If(request.ProductId.Length is 0 or > 200, "a payment needs a product");
        string id = ServerContext.CreateKey();
        context.Database.Write($"""
            INSERT INTO payments (id, player, product, status) VALUES ({id}, {player}, {request.ProductId}, {(int)PaymentStatus.Prepared})
            """);

        // Only a damaged index doesn't find it. The error has the database checked.
        return new SPreparePayment { Payment = TryGet(player, id) ?? throw new InvalidOperationException("A payment is gone as soon as it is written.") };
    }

    private SVerifyPayment Verify(long player, CVerifyPayment request)
    {
        Refusal.If(request.TransactionId.Length is 0 or > 1000 || request.Receipt.Length is 0 or > LongestReceipt, "the receipt is missing");
        MoveToBuyer(player, request);
        var payment = Get(player, request.PaymentId);
        if (payment.Status == PaymentStatus.Fulfilled)
        {
            throw new Refusal(ErrorCode.PaymentAlreadyFulfilledError, "the payment is fulfilled");
        }

        if (payment.Status == PaymentStatus.Prepared)
        {
            ReplaceLost(payment.ProductId, request);
        }

        // A store may write the receipt of one purchase in several ways, so either of the two tells it.
        bool isUsed = context.Database.TryGetNumber($"""
            SELECT 1 FROM payments WHERE id <> {payment.PaymentId} AND (transaction_id = {request.TransactionId} OR receipt = {request.Receipt})
            """) != null;
        bool isOther = payment.Status == PaymentStatus.Verified && payment.TransactionId != request.TransactionId;
        if (isUsed || isOther)
        {
            throw new Refusal(ErrorCode.PaymentVerifyError, "the receipt belongs to another payment");
        }

        context.Database.Write($"""
            UPDATE payments SET status = {(int)PaymentStatus.Verified}, transaction_id = {request.TransactionId}, receipt = {request.Receipt}
            WHERE id = {payment.PaymentId}
            """);
        payment.IsDuplicate = payment.Status == PaymentStatus.Verified;
        payment.Status = PaymentStatus.Verified;
        payment.TransactionId = request.TransactionId;
        return new SVerifyPayment { Payment = payment };
    }

    /// <summary>
    /// Whoever has bought something and then connects an account goes on under its number. He is known by what only the buyer can show: the payment's id with
    /// the receipt for which it was verified.
    /// </summary>
    private void MoveToBuyer(long player, CVerifyPayment request) => context.Database.Write($"""
        UPDATE payments SET player = {player}
        WHERE id = {request.PaymentId} AND status = {(int)PaymentStatus.Verified} AND transaction_id = {request.TransactionId} AND receipt = {request.Receipt}
        """);

    /// <summary>
    /// Whoever has lost the game's data, and the payment's id with it, may begin as another player, or still have an attempt that came to nothing. That payment
    /// takes the place of the one that he can't name, if it is for the same product.
    /// </summary>
    private void ReplaceLost(string product, CVerifyPayment request) => context.Database.Write($"""
        DELETE FROM payments
        WHERE id <> {request.PaymentId} AND product = {product} AND status = {(int)PaymentStatus.Verified} AND transaction_id = {request.TransactionId} AND receipt = {request.Receipt}
        """);

    /// <summary>Also closes what was refused.</summary>
    private SFulfillPayment Fulfill(long player, CFulfillPayment request)
    {
        var payment = Get(player, request.PaymentId);
        context.Database.Write($"UPDATE payments SET status = {(int)PaymentStatus.Fulfilled} WHERE id = {payment.PaymentId}");
        payment.Status = PaymentStatus.Fulfilled;
        return new SFulfillPayment { Payment = payment };
    }

    /// <summary>The game takes the last one of each product for the purchase that it still has to deliver: that is one with a receipt, if there is any.</summary>
    private SListUnfulfilledPayments ListUnfulfilled(long player, CListUnfulfilledPayments request)
    {
        var reply = new SListUnfulfilledPayments();
        reply.Payments.AddRange(context.Database.Read(
            $"""
            SELECT id, player, product, status, transaction_id FROM payments
            WHERE player = {player} AND status < {(int)PaymentStatus.Fulfilled} ORDER BY status, number
            """,
            Read));
        return reply;
    }

    private Payment Get(long player, string id) =>
        TryGet(player, id) ?? throw new Refusal(ErrorCode.PaymentNotExistsError, "there is no such payment");

    private Payment? TryGet(long player, string id) => context.Database.Read(
        $"SELECT id, player, product, status, transaction_id FROM payments WHERE id = {id} AND player = {player}", Read).FirstOrDefault();

    /// <summary>No money changes hands here, so every payment is a test.</summary>
    private static Payment Read(SqliteDataReader row) => new()
    {
        PaymentId = row.GetString(0),
        PlayerId = (ulong)row.GetInt64(1),
        ProductId = row.GetString(2),
        Status = (PaymentStatus)row.GetInt32(3),
        TransactionId = row.IsDBNull(4) ? "" : row.GetString(4),
        Platform = Platform.Google,
        IsTest = true,
    };
}
