using Velmora.ClientCore.Plugins;

namespace Velmora.Spare;

/// <summary>What a native service tells the game.</summary>
/// <typeparam name="T">What it is about, such as a <see cref="PaymentInfo"/>, an array of <see cref="ProductInfo"/> or an <see cref="AdsUnitDefine"/>.</typeparam>
/// <param name="pluginId">The service.</param>
/// <param name="context">What the game has given along with its question.</param>
public sealed record MessageBase<T>(MessageType msg, string pluginId, string context, SDKError? error, T content);
