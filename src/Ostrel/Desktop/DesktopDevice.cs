/*
 * Answers what the game asks about the computer, such as its model, language, screen, fonts and
 * network. The id, model and processor are worked out at first use and then kept, while screen and
 * memory are read anew at each call. The language is settled and the opening of the fonts is
 * called for when the device is made. The network watch belongs to the device and ends with
 * Dispose.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Microsoft.Win32;
using Ostrel.Hosting;
using Ostrel.Text;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>The computer that the game runs on.</summary>
internal sealed class DesktopDevice(string game, string dataFolder) : IDevice, IDisposable
{
    private readonly NetworkWatch _network = new();
    private readonly PlayerKey _key = new(dataFolder, () => PlayerKey.AskSystem(game));
    private readonly Lazy<string> _id = new(() => MachineId.Get(dataFolder));
    private readonly Lazy<string> _model = new(() => TryReadMachine("SystemProductName", "/sys/devices/virtual/dmi/id/product_name") ?? "Desktop");
    private readonly Lazy<string> _processor = new(FindProcessor);

    public string UniqueId => _id.Value;

    public byte[] Key => _key.Value;

    public string Model => _model.Value;

    public string OperatingSystem => RuntimeInformation.OSDescription;

    public string Processor => _processor.Value;

    /// <summary>
    /// What the runtime may use, which a container's limit can make less than the memory built in.
    /// </summary>
    public int MemoryInMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024));

    /// <summary>
    /// The language of the installed system, which the culture set for a thread doesn't change.
    /// </summary>
    public string Language { get; } = NameLanguage(CultureInfo.InstalledUICulture);

    public ScreenMode Screen
    {
        get
        {
            // The monitor that the window is on now, so the answer can change when the window is
            // moved.
            int monitor = Raylib.GetCurrentMonitor();
            return new ScreenMode(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor), Raylib.GetMonitorRefreshRate(monitor));
        }
    }

    public Task<IReadOnlyList<FontFace>> Fonts { get; } = SystemFonts.OpenAll();

    public Reachability Reachability => _network.State;

    public void Dispose() => _network.Dispose();

    /// <summary>The language as such, without the country. Chinese is written in two ways, which are as good as two languages.</summary>
    internal static string NameLanguage(CultureInfo culture)
    {
        // Going by the two-letter code drops the country: "de-AT" becomes "de" and so "German".
        // The invariant culture has an empty name and counts as English.
        string name = culture.Name.Length > 0 ? CultureInfo.GetCultureInfo(culture.TwoLetterISOLanguageName).EnglishName : "English";
        // "zh-TW" is recognised by its parent "zh-Hant"; "zh-Hant" itself has the parent "zh", so
        // its own name is compared as well.
        bool isTraditional = culture.Name == "zh-Hant" || culture.Parent.Name == "zh-Hant";
        return name != "Chinese" ? name : isTraditional ? "ChineseTraditional" : "ChineseSimplified";
    }

    private static string FindProcessor()
    {
        const string file = "/proc/cpuinfo", title = "model name";
        // The file repeats the title for each logical processor; reading stops at the first. From
        // "model name : Abc 5" the part after the last colon stays, and with 8 logical processors
        // the result is "Abc 5 × 8". Without such a line the architecture stands in.
        string? line = File.Exists(file)
            ? File.ReadLines(file).FirstOrDefault(line => line.StartsWith(title, StringComparison.Ordinal))?.Split(':')[^1].Trim()
            : Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER");
        return $"{line ?? RuntimeInformation.ProcessArchitecture.ToString()} × {Environment.ProcessorCount}";
    }

    /// <summary>
    /// Null if the value is missing, empty or can't be read, so that the caller's fallback applies.
    /// Windows uses the first argument, other systems the second.
    /// </summary>
    private static string? TryReadMachine(string windowsValue, string file)
    {
        try
        {
            string? text = System.OperatingSystem.IsWindows()
                ? Registry.GetValue(@"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\BIOS", windowsValue, null) as string
                : File.Exists(file) ? File.ReadAllText(file).Trim() : null;
            return string.IsNullOrEmpty(text) ? null : text;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.Security.SecurityException)
        {
            return null;
        }
    }
}
