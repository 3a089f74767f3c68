using System.ComponentModel;
using System.Diagnostics;

namespace Ostrel.Desktop;

/// <summary>The program by which Windows and macOS let others show messages. They tell nobody of clicks, and let no message be taken back.</summary>
internal static class NoticeProgram
{
    private const int Patience = 5000;

    /// <summary>The texts come as variables, so that nothing in them can be taken for a command.</summary>
    private const string WindowsScript = """
        $ErrorActionPreference = 'Stop'
        [void][Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $toast = [Windows.UI.Notifications.ToastNotificationManager]::GetTemplateContent([Windows.UI.Notifications.ToastTemplateType]::ToastText02)
        $lines = $toast.GetElementsByTagName('text')
        [void]$lines.Item(0).AppendChild($toast.CreateTextNode($env:NOTICE_TITLE))
        [void]$lines.Item(1).AppendChild($toast.CreateTextNode($env:NOTICE_MESSAGE))
        $sender = '{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe'
        [Windows.UI.Notifications.ToastNotificationManager]::CreateToastNotifier($sender).Show([Windows.UI.Notifications.ToastNotification]::new($toast))
        """;

    private const string MacScript = "display notification (system attribute \"NOTICE_MESSAGE\") with title (system attribute \"NOTICE_TITLE\")";

    /// <param name="fault">What the system says to it if it is not shown.</param>
    public static bool TryShow(string title, string message, out string fault)
    {
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo("powershell.exe", ["-NoProfile", "-NonInteractive", "-Command", WindowsScript])
            : new ProcessStartInfo("osascript", ["-e", MacScript]);
        (start.Environment["NOTICE_TITLE"], start.Environment["NOTICE_MESSAGE"]) = (title, message);
        (start.UseShellExecute, start.CreateNoWindow, start.RedirectStandardOutput, start.RedirectStandardError) = (false, true, true, true);
        try
        {
            using var program = Process.Start(start)!;
            if (!program.WaitForExit(Patience))
            {
                program.Kill();
                fault = $"{start.FileName} takes too long";
                return false;
            }

            fault = program.StandardError.ReadToEnd().Trim();
            return program.ExitCode == 0;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException)
        {
            fault = error.Message;
            return false;
        }
    }
}
