namespace Velmora.Plugins.Attribution;

/// <param name="Currency">Its ISO code.</param>
/// <param name="TransactionId">The service counts each only once.</param>
public sealed record AdjustRevenue(decimal Amount, string Currency, string TransactionId);
