using System.Text.Json.Serialization;

namespace Velmora.Net.Purchases;

/// <summary>A purchase that has begun and that the server has not closed. Saved in this order.</summary>
public sealed class UnfulfilledPayment
{
    /// <summary>The server's name for it; empty until there is one.</summary>
    public string PaymentId { get; set; } = "";

    public string ProductId { get; set; } = "";

    public string TransactionId { get; set; } = "";

    public PaymentStatus Status { get; set; }

    public string Receipt { get; set; } = "";

    /// <summary>Whether the money is paid and the goods are still to come.</summary>
    [JsonIgnore]
    public bool IsOwned => Status is PaymentStatus.PREPARED or PaymentStatus.BEFORE_VERIFIED && Receipt.Length > 0;
}
