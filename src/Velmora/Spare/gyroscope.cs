using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;

namespace Velmora.Spare;

/// <summary>Turns a camera as the player holds his machine. On one that can't feel that, such as a desktop, the camera stays as it is.</summary>
#pragma warning disable CS8981 // Scenes know it by this name.
public sealed class gyroscope : StageletBehaviour, IEveryFrame
#pragma warning restore CS8981
{
    /// <summary>The machine's attitude in degrees about x, y and z; to be set before the first frame.</summary>
    [RuntimeOnly]
    public Func<Vector3>? go { get; set; }

    /// <summary>Whether the machine has one.</summary>
    public bool gyinfo => go != null;

    public void EveryFrame()
    {
        if (go?.Invoke() * (MathF.PI / 180) is { } turn)
        {
            // Held upright, it looks ahead and not at the floor.
            Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2) * Quaternion.CreateFromYawPitchRoll(-turn.Y, -turn.X, turn.Z);
        }
    }

    protected override void OnStart()
    {
        if (!gyinfo)
        {
            Log.Warning("启动失败");
        }
    }
}
