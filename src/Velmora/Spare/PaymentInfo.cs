namespace Velmora.Spare;

/// <summary>A purchase as a native store tells of it.</summary>
public record PaymentInfo
{
    public string productId { get; init; } = "";

    public string payload { get; init; } = "";

    public string desc { get; init; } = "";

    public string paymentId { get; init; } = "";

    public int count { get; init; }

    /// <summary>One of <see cref="ClientCore.Plugins.Constants"/>.</summary>
    public int productType { get; init; }

    public string purchaseReceipt { get; init; } = "";

    public string purchaseSignature { get; init; } = "";

    public string purchaseInfo { get; init; } = "";
}
