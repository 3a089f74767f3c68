using System.Numerics;

namespace Ostrel.Scenes;

/// <summary>Where a <see cref="Scenode"/> stands, relative to its parent. World values are worked out when asked for.</summary>
public class Transform
{
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    private bool _isWorldKnown;
    private bool _isRead;

    internal Transform(Scenode node) => Node = node;

    public Scenode Node { get; }

    /// <summary>Changes whenever the world placement may have changed; whoever keeps derived values compares it.</summary>
    public int Version { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => _position;
        set
        {
            if (_position != value)
            {
                _position = value;
                Invalidate();
            }
        }
    }

    public Quaternion LocalRotation
    {
        get => _rotation;
        set
        {
            if (_rotation != value)
            {
                _rotation = value;
                Invalidate();
            }
        }
    }

    public Vector3 LocalScale
    {
        get => _scale;
        set
        {
            if (_scale != value)
            {
                _scale = value;
                Invalidate();
            }
        }
    }

    /// <summary>The turn in the plane of the screen, in degrees, counter-clockwise.</summary>
    public float LocalAngle
    {
        get => 2 * MathF.Atan2(_rotation.Z, _rotation.W) * 180 / MathF.PI;
        set => LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, value * MathF.PI / 180);
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Node.Parent is { } parent ? parent.Transform.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get => Node.Parent is { } parent ? Quaternion.Normalize(parent.Transform.Rotation * _rotation) : _rotation;
        set => LocalRotation = Node.Parent is { } parent
            ? Quaternion.Normalize(Quaternion.Inverse(parent.Transform.Rotation) * value)
            : value;
    }

    /// <summary>The world scale, as far as a turned parent has one.</summary>
    public Vector3 Scale
    {
        get
        {
            var world = World;
            return new Vector3(
                new Vector3(world.M11, world.M12, world.M13).Length(),
                new Vector3(world.M21, world.M22, world.M23).Length(),
                new Vector3(world.M31, world.M32, world.M33).Length());
        }
    }

    /// <summary>From this object's space into the world's; vectors stand on the left.</summary>
    public Matrix4x4 World
    {
        get
        {
            if (!_isWorldKnown)
            {
                _isWorldKnown = true;
                MarkRead();
                _world = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(_rotation);
                _world.Translation = LocalPosition;
                if (Node.Parent is { } parent)
                {
                    _world *= parent.Transform.World;
                }
            }

            return _world;
        }
    }

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, World);

    public Vector3 ToLocal(Vector3 point) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;

    /// <summary>Position zero, no turn, scale one.</summary>
    public void Reset()
    {
        LocalPosition = Vector3.Zero;
        LocalRotation = Quaternion.Identity;
        LocalScale = Vector3.One;
    }

    /// <summary>
    /// Forgets the derived values of this and everything below. Whoever reads one has read the parent's, too:
    /// so where nothing was read since the last change, there is nothing below to forget either.
    /// </summary>
    internal void Invalidate()
    {
        if (!_isRead)
        {
            return;
        }

        _isRead = false;
        _isWorldKnown = false;
        Version++;
        ForgetSize();
        foreach (var child in Node.ChildList)
        {
            child.Transform.Invalidate();
        }
    }

    internal virtual void CopyTo(Transform copy)
    {
        copy._position = _position;
        copy._rotation = _rotation;
        copy._scale = _scale;
    }

    internal void SetWorld(Matrix4x4 world)
    {
        var local = Node.Parent is { } parent && Matrix4x4.Invert(parent.Transform.World, out var inverse) ? world * inverse : world;
        if (Matrix4x4.Decompose(local, out var scale, out var rotation, out var position))
        {
            (LocalPosition, LocalRotation, LocalScale) = (position, rotation, scale);
        }
    }

    private protected void MarkRead() => _isRead = true;

    private protected virtual void ForgetSize()
    {
    }
}
