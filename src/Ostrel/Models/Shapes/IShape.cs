namespace Ostrel.Models.Shapes;

/// <summary>What a model is put together from.</summary>
internal interface IShape
{
    /// <summary>Adds its triangles around its own origin.</summary>
    void AddTo(Geometry geometry);
}
