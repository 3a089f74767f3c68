/*
 * Bundles a product's ID, description, payload and count, compared by value.
 */
namespace Velmora.Plugins.Bridge;

public sealed record PARAMPay(string productId, string desc, string payload, int count);
