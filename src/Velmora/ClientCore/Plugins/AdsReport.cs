namespace Velmora.ClientCore.Plugins;

/// <param name="Error">Null when all went well.</param>
public sealed record AdsReport(AdsUnitDefine? Unit, SDKError? Error);
