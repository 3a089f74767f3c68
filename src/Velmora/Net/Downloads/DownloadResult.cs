namespace Velmora.Net.Downloads;

/// <summary>How a download has ended. The player is told the name.</summary>
public enum DownloadResult
{
    Unknown = -1,
    Success = 0,

    /// <summary>The server doesn't give the file, or it can't be stored here.</summary>
    Failed = 1,

    TimeOut = 2,

    /// <summary>The line was cut, or nothing came for too long.</summary>
    ServerUnreachable = 3,

    /// <summary>What came is another file than the one expected.</summary>
    Md5Error = 4,

    ForceAbort = 5,
}
