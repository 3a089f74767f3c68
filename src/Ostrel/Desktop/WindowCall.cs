namespace Ostrel.Desktop;

/// <summary>The player has asked for the window from elsewhere. Systems take a while to bring one up, or refuse, so it is tried for some seconds.</summary>
internal sealed class WindowCall
{
    private const int Attempts = 12;
    private const double Interval = .25;

    private volatile int _left;
    private double _next;

    /// <summary>Any thread may call it.</summary>
    public void Begin() => _left = Attempts;

    /// <summary>The window is there.</summary>
    public void End() => _left = 0;

    /// <summary>Whether it is time for another attempt.</summary>
    public bool IsDue(double now)
    {
        if (_left == 0 || now < _next)
        {
            return false;
        }

        _left--;
        _next = now + Interval;
        return true;
    }
}
