/*
 * Copies a payment through the record's copy constructor and adds a user ID and revenue.
 */
namespace Velmora.Spare;

public sealed record DataStatPurchase : PaymentInfo
{
    public DataStatPurchase(PaymentInfo payment)
        : base(payment)
    {
    }

    public string userId { get; init; } = "";

    public int revenue { get; init; }
}
