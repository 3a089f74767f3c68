using System.Numerics;
using Ostrel.Templates;

namespace Ostrel.Dioramas;

/// <summary>Where somebody stands who looks at models, written as "10.02,8.21,10.02;32,225,0".</summary>
/// <param name="Position">In metres.</param>
/// <param name="Angles">In degrees: how far down he looks, whereto (0 is +z, 90 is +x), and how far his head leans.</param>
/// <param name="FieldOfView">
/// The angle in degrees that a picture of usual height shows. A long lens from far away gives the look of a doll's house.
/// </param>
public readonly record struct Viewpoint(Vector3 Position, Vector3 Angles, float FieldOfView = Viewpoint.UsualField)
{
    public const float UsualField = 28;

    private const float Degrees = MathF.PI / 180;

    /// <summary>The usual view into the corner of a room.</summary>
    public static Viewpoint Usual { get; } = new(new Vector3(10.015f, 8.21f, 10.015f), new Vector3(32, 225, 0));

    public Vector3 Forward
    {
        get
        {
            var ((sinPitch, cosPitch), (sinYaw, cosYaw)) = (MathF.SinCos(Angles.X * Degrees), MathF.SinCos(Angles.Y * Degrees));
            return new Vector3(sinYaw * cosPitch, -sinPitch, cosYaw * cosPitch);
        }
    }

    /// <summary>From the world to the right, upwards, and towards the eye.</summary>
    internal Matrix4x4 Turn => Matrix4x4.CreateLookAt(Vector3.Zero, Forward, Vector3.UnitY) * Matrix4x4.CreateRotationZ(Angles.Z * Degrees);

    public static Viewpoint Parse(string text)
    {
        string[] parts = text.Split(';');
        return parts.Length is 2 or 3
            ? new Viewpoint(
                ValueReader.ReadVector3(parts[0]),
                ValueReader.ReadVector3(parts[1]),
                parts.Length > 2 ? ValueReader.ReadNumbers(parts[2], 1, 1)[0] : UsualField)
            : throw new FormatException($"'{text}' should be a place and angles such as 10,8,10;32,225,0.");
    }
}
