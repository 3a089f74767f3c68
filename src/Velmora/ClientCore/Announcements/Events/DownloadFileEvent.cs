namespace Velmora.ClientCore.Announcements.Events;

public sealed class DownloadFileEvent : Subject<DownloadFileEvent>
{
    public string name { get; set; } = "";

    /// <summary>
    /// For the question how large the file is: "head_start", "head_finish", "head_failure", "head_abort",
    /// "head_timeout"; for the file itself: "start", "finish", "failure", "abort".
    /// </summary>
    public string stage { get; set; } = "";

    public int bytesDownloaded { get; set; }

    /// <summary>How many attempts are left. Empty while the file itself comes, see <see cref="stage"/>, unless that is stopped.</summary>
    public string data { get; set; } = "";

    public DownloadFileEvent Data(string name, string stage, int bytesDownloaded, string data)
    {
        (this.name, this.stage, this.bytesDownloaded, this.data) = (name, stage, bytesDownloaded, data);
        return this;
    }
}
