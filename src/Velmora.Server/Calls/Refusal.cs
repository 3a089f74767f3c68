using Google.Protobuf;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server.Calls;

/// <summary>Ends a call with an error; nothing of what it has written holds.</summary>
internal sealed class Refusal(ErrorCode code, string message, IMessage? reply = null) : Exception(message)
{
    public ErrorCode Code => code;

    /// <summary>What the caller needs to go on, if anything.</summary>
    public IMessage? Reply => reply;

    public static void If(bool isWrong, string message)
    {
        if (isWrong)
        {
            throw new Refusal(ErrorCode.ParameterError, message);
        }
    }
}
