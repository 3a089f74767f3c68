using Ostrel.Drawing;

namespace Ostrel.Desktop;

/// <summary>Has workers unpack the pages that will soon be drawn.</summary>
/// <param name="hasHalves">Whether they are shrunk here, and not by the driver.</param>
internal sealed class ComingPages(bool hasHalves)
{
    /// <summary>Each may take dozens of megabytes.</summary>
    private const int MostAtOnce = 3;

    private readonly Dictionary<Page, Task<UnpackedPage>> _pages = [];
    private readonly HashSet<Page> _wanted = [];

    /// <summary>Whether a page is unpacked. If not, work on it has begun, or begins when others are through.</summary>
    public bool IsReady(Page page)
    {
        _wanted.Add(page);
        if (!_pages.TryGetValue(page, out var work))
        {
            if (_pages.Count < MostAtOnce)
            {
                _pages.Add(page, Task.Run(() => Unpack(page)));
            }

            return false;
        }

        return work.IsCompleted;
    }

    /// <summary>The pixels of a page, for which nobody may have asked before.</summary>
    public UnpackedPage Take(Page page) =>
        _pages.Remove(page, out var work) ? work.GetAwaiter().GetResult() : Unpack(page);

    /// <summary>Lets go of those for which nobody has asked since the last frame.</summary>
    public void EndFrame()
    {
        foreach (var (page, work) in _pages)
        {
            if (work.IsCompleted && !_wanted.Contains(page))
            {
                _pages.Remove(page);
                if (work.IsCompletedSuccessfully)
                {
                    work.Result.Dispose();
                }
            }
        }

        _wanted.Clear();
    }

    private UnpackedPage Unpack(Page page) => new(page, hasHalves && page.IsScaled);
}
