/*
 * Carries the details of a payment as one value, compared by content.
 */
namespace Velmora.Spare;

public sealed record PARAMPay(string productId, string desc, string payload, int count);
