using Ostrel.Drawing;

namespace Ostrel.UI;

/// <summary>For components beside a <see cref="Graphic"/> that change how it looks.</summary>
public interface IMeshEffect
{
    /// <summary>Called whenever the graphic has built its quads anew; they lie in the world already.</summary>
    void ModifyMesh(Span<Vertex> vertices);
}
