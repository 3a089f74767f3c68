/*
 * Holds settable device facts with fixed starting values; only the key is derived, from the id, as
 * long as none has been set.
 */
using System.Security.Cryptography;
using System.Text;
using Ostrel.Hosting;
using Ostrel.Text;

namespace Ostrel.Windowless;

/// <summary>Device facts that a test can set.</summary>
public sealed class PlainDevice : IDevice
{
    public string UniqueId { get; set; } = "windowless";

    public byte[] Key
    {
        // Hashed anew at each read, so it follows a later change of UniqueId; a key that was set
        // no longer does.
        get => field ?? SHA256.HashData(Encoding.UTF8.GetBytes(UniqueId));
        set;
    }

    public string Model { get; set; } = "Windowless";

    public string OperatingSystem { get; set; } = "None 1.0";

    public string Processor { get; set; } = "None";

    public int MemoryInMegabytes { get; set; } = 8192;

    public string Language { get; set; } = "English";

    public ScreenMode Screen { get; set; } = new(1920, 1080, 60);

    public Reachability Reachability { get; set; } = Reachability.NotReachable;

    public Task<IReadOnlyList<FontFace>> Fonts { get; set; } = Task.FromResult<IReadOnlyList<FontFace>>([]);
}
