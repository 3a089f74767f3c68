using VornixSDK.Network.API.Protocol;

namespace Velmora.ClientCore.Announcements.Events;

/// <summary>A purchase has come a step further, or has failed at it.</summary>
public sealed class IapStepEvent : Subject<IapStepEvent>
{
    public BiEventCommon.Types.IapDetail Detail { get; private set; } = new();

    public IapStepEvent Data(BiEventCommon.Types.IapStep step, string productId, string paymentId, string data)
    {
        Detail = new BiEventCommon.Types.IapDetail { IapStep = step, ProductId = productId, PaymentId = paymentId, Data = data };
        return this;
    }
}
