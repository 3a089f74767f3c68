using System.ComponentModel;
using System.Diagnostics;

namespace Ostrel.Desktop;

/// <summary>The program by which each system lets others show messages.</summary>
internal static class NoticeProgram
{
    private const int Patience = 5000;
    private const string Service = "org.freedesktop.Notifications";
    private const string Place = "/org/freedesktop/Notifications";

    /// <summary>What a desktop calls a click on the message itself.</summary>
    private const string Click = "default";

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

    /// <param name="answer">What the system says to it: the message's number, or what is wrong.</param>
    public static bool TryShow(string game, string title, string message, out string answer)
    {
        var start = OperatingSystem.IsWindows() ? new ProcessStartInfo("powershell.exe", ["-NoProfile", "-NonInteractive", "-Command", WindowsScript])
            : OperatingSystem.IsMacOS() ? new ProcessStartInfo("osascript", ["-e", MacScript])
            : Call("Notify", Quote(game), "uint32 0", Quote("applications-games"), Quote(title), Quote(message), $"['{Click}', {Quote(game)}]", "@a{sv} {}", "int32 -1");
        (start.Environment["NOTICE_TITLE"], start.Environment["NOTICE_MESSAGE"]) = (title, message);
        bool works = TryRun(start, out answer);
        answer = works ? GetNumber(answer) : answer;
        return works;
    }

    /// <summary>Hears of each click on a message, by its number, as long as the program runs that is returned. Null where nobody is told.</summary>
    public static Process? WatchClicks(Action<string> clicked)
    {
        if (!OperatingSystem.IsLinux())
        {
            return null;
        }

        var program = new Process
        {
            StartInfo = new ProcessStartInfo("gdbus", ["monitor", "--session", "--dest", Service, "--object-path", Place])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            },
        };
        program.OutputDataReceived += (_, line) =>
        {
            // Such as "…: org.freedesktop.Notifications.ActionInvoked (uint32 7, 'default')".
            if (line.Data?.Split(".ActionInvoked ") is [_, var values] && values.Contains($"'{Click}'", StringComparison.Ordinal))
            {
                clicked(GetNumber(values));
            }
        };
        try
        {
            program.Start();
            program.BeginOutputReadLine();
            return program;
        }
        catch (Win32Exception)
        {
            program.Dispose();
            return null;
        }
    }

    /// <summary>Only Linux lets others take a message back by its number.</summary>
    public static void Hide(string number)
    {
        if (OperatingSystem.IsLinux())
        {
            TryRun(Call("CloseNotification", $"uint32 {number}"), out _);
        }
    }

    private static ProcessStartInfo Call(string method, params string[] values) => new(
        "gdbus",
        ["call", "--session", "--dest", Service, "--object-path", Place, "--method", $"{Service}.{method}", .. values]);

    private static string GetNumber(string answer) => string.Concat(answer.Replace("uint32", "", StringComparison.Ordinal).Where(char.IsAsciiDigit));

    private static string Quote(string text) =>
        $"'{text.Replace("\\", "\\\\", StringComparison.Ordinal).Replace("'", "\\'", StringComparison.Ordinal)}'";

    private static bool TryRun(ProcessStartInfo start, out string answer)
    {
        (start.UseShellExecute, start.CreateNoWindow, start.RedirectStandardOutput, start.RedirectStandardError) = (false, true, true, true);
        try
        {
            using var program = Process.Start(start)!;
            if (!program.WaitForExit(Patience))
            {
                program.Kill();
                answer = $"{start.FileName} takes too long";
                return false;
            }

            bool works = program.ExitCode == 0;
            answer = (works ? program.StandardOutput : program.StandardError).ReadToEnd().Trim();
            return works;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException)
        {
            answer = error.Message;
            return false;
        }
    }
}
