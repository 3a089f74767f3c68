using Velmora.ClientCore.Machine;

namespace Velmora.Net.Purchases;

/// <content>What must have arrived before somebody else plays here.</content>
public sealed partial class IAPManager
{
    /// <summary>Whether something is being bought, or is paid for and has not arrived.</summary>
    public bool IsOwing => isPurchaseInProgress || unfulfilledPayments.Values.Any(static payment => payment.IsOwned);

    /// <summary>Writes down what the store has sold and not delivered yet.</summary>
    public void AskStore() => ImportPurchases(VornixNativeBridge.getPurchases());
}
