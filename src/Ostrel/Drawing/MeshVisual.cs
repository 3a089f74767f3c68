namespace Ostrel.Drawing;

/// <summary>A mesh in the world. Flat ones stand between sprites at their place in the order.</summary>
public sealed class MeshVisual : Visual
{
    public Mesh? Mesh { get; set; }

    public Material? Material { get; set; }

    /// <summary>Multiplies what the material shows.</summary>
    public Colour Colour { get; set; } = Colour.White;

    public override void Draw(Batch batch)
    {
        if (Mesh != null && Material != null && Colour.A > 0)
        {
            batch.Draw(Mesh, Material, Transform.World, Colour);
        }
    }
}
