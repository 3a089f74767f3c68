using System.Numerics;
using System.Xml.Linq;
using Ostrel.Models;

namespace Velmora.Decoration.Rooms;

/// <summary>A place in a room where one of several models stands.</summary>
public sealed class RoomSpot
{
    /// <param name="element">Loses its attributes.</param>
    /// <param name="file">Its name, for messages.</param>
    internal RoomSpot(XElement element, string file)
    {
        var reader = new PartReader(element, file);
        Name = reader.Text("name");
        Place = reader.Places()[0];
        Mark = reader.Triples("mark") is [var mark] ? mark : null;
        Sample = reader.Triples("sample") is [var low, var high] ? new Extent(low, high) : null;
        reader.Close();
    }

    public string Name { get; }

    /// <summary>From a model's space into the room.</summary>
    public Matrix4x4 Place { get; }

    /// <summary>What its icon points at, if that isn't the middle: walls and floors are seen elsewhere.</summary>
    public Vector3? Mark { get; }

    /// <summary>What its picture shows of things as large as the room, in the model's space.</summary>
    public Extent? Sample { get; }
}
