namespace Velmora.Net.Purchases;

/// <summary>What a store is to do with a purchase that it has delivered.</summary>
public enum PurchaseProcessing
{
    /// <summary>Forget it.</summary>
    Complete = 0,

    /// <summary>Deliver it again at the next start, unless it is confirmed before.</summary>
    Pending = 1,
}
