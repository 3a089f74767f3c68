namespace Velmora.Protocol;

/// <summary>What travels beside the enciphered messages.</summary>
public static class ApiHeaders
{
    public const string Type = "x-type";
    public const string Method = "x-method";
    public const string Version = "x-api-version";

    /// <summary>Of whoever is logged in.</summary>
    public const string Token = "x-token";

    /// <summary>The number of an <see cref="VornixSDK.Network.API.Protocol.ErrorCode"/>.</summary>
    public const string ErrorNumber = "x-errno";

    public const string ErrorText = "x-errmsg";

    /// <summary>Of every body.</summary>
    public const string ContentType = "application/octet-stream";
}
