using System.Globalization;
using System.Numerics;
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.ClientCore.Geometry;

namespace Velmora.ClientCore.Utilities;

/// <content>Vectors, planes, and how things stand and move.</content>
public static partial class Utils
{
    public static Vector2 To2D(this Vector3 v, Asix2 plane = Asix2.XY, bool inverse = false)
    {
        var flat = plane switch
        {
            Asix2.XY => new Vector2(v.X, v.Y),
            Asix2.XZ => new Vector2(v.X, v.Z),
            Asix2.YZ => new Vector2(v.Y, v.Z),
            _ => default,
        };
        return inverse ? new Vector2(flat.Y, flat.X) : flat;
    }

    public static Vector3 To3D(this Vector2 v, float z = 0, Asix2 plane = Asix2.XY, bool inverse = false)
    {
        var (x, y) = inverse ? (v.Y, v.X) : (v.X, v.Y);
        return plane switch
        {
            Asix2.XY => new Vector3(x, y, z),
            Asix2.XZ => new Vector3(x, z, y),
            Asix2.YZ => new Vector3(z, x, y),
            _ => default,
        };
    }

    /// <summary>Reads "x,y,z".</summary>
    /// <exception cref="FormatException">It is something else.</exception>
    public static Vector3 StringToVector3(string text)
    {
        float[] parts = Array.ConvertAll(text.Split(','), static part => float.Parse(part, CultureInfo.InvariantCulture));
        return parts.Length == 3 ? new Vector3(parts[0], parts[1], parts[2]) : throw new FormatException($"'{text}' must be x,y,z.");
    }

    /// <summary>Writes "x,y,z" in whole numbers.</summary>
    public static string Vector3ToString(Vector3 v) =>
        string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(v.X):0},{MathF.Round(v.Y):0},{MathF.Round(v.Z):0}");

    /// <summary>The way from one place to another as a map shows it: degrees from +z towards +x, from 0 to below 360.</summary>
    public static float GetAngleY(Vector3 a, Vector3 b) => (b - a).To2D(Asix2.XZ, inverse: true).Angle();

    /// <summary>The same in radians.</summary>
    public static float angleAB(Vector3 a, Vector3 b) => float.DegreesToRadians(GetAngleY(a, b));

    /// <summary>The same way in degrees from +x towards +z, from -90 to below 270.</summary>
    public static float GetAngle(Vector3 start, Vector3 end)
    {
        float angle = (end - start).To2D(Asix2.XZ).Angle();
        return angle < 270 ? angle : angle - 360;
    }

    /// <summary>Turned counter-clockwise by degrees.</summary>
    public static Vector2 Rotate(this Vector2 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        return new Vector2((v.X * cos) - (v.Y * sin), (v.X * sin) + (v.Y * cos));
    }

    /// <summary>From the x axis to the vector, counter-clockwise, from 0 to below 360 degrees.</summary>
    public static float Angle(this Vector2 v)
    {
        float angle = float.RadiansToDegrees(MathF.Atan2(v.Y, v.X));
        return angle < 0 ? angle + 360 : angle;
    }

    public static bool DistanceIsLessThen(this Vector2 v, float most) => v.LengthSquared() <= most * most;

    /// <summary>Turns a thing about its upright axis to the nearest quarter; how it leans stays.</summary>
    public static void AmendBuildingRotation(Transform transform)
    {
        var turn = transform.LocalRotation;
        float yaw = MathF.Atan2(2 * (turn.X * turn.Z + turn.W * turn.Y), 1 - 2 * (turn.X * turn.X + turn.Y * turn.Y));
        float pitch = MathF.Asin(Math.Clamp(2 * (turn.W * turn.X - turn.Y * turn.Z), -1, 1));
        float roll = MathF.Atan2(2 * (turn.X * turn.Y + turn.W * turn.Z), 1 - 2 * (turn.X * turn.X + turn.Z * turn.Z));
        const float quarter = MathF.PI / 2;
        transform.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Round(yaw / quarter) * quarter, pitch, roll);
    }

    /// <summary>Begins a movement somewhere in its course.</summary>
    /// <param name="player">Makes it.</param>
    /// <param name="stateName">Its name in the book of the player's field.</param>
    /// <param name="normalizedTime">Where it begins: 0 is the start, 1 the end.</param>
    public static void JumpToAnimation(Mover player, string stateName, float normalizedTime)
    {
        if (player.Field.Alive()?.Book is { } book)
        {
            var motion = book.GetMotion(stateName);
            player.Play(motion, delay: -normalizedTime * motion.Time);
        }
    }
}
