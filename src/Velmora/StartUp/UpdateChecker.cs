using System.Globalization;

namespace Velmora.StartUp;

public static class UpdateChecker
{
    /// <summary>Whether a version is higher: the first part between dots that differs decides. What is no number isn't higher.</summary>
    public static bool isVersionUpGrade(string? saved, string? current)
    {
        string[] old = (saved ?? "").Split('.'), now = (current ?? "").Split('.');
        for (int i = 0; i < Math.Min(old.Length, now.Length); i++)
        {
            if (!int.TryParse(old[i], CultureInfo.InvariantCulture, out int before) || !int.TryParse(now[i], CultureInfo.InvariantCulture, out int after))
            {
                return false;
            }

            if (before != after)
            {
                return after > before;
            }
        }

        return false;
    }
}
