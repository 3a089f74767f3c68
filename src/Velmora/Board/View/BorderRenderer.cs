using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.SceneHelpers;

namespace Velmora.Board.View;

/// <summary>Draws bars along single edges of cells, with a cap wherever a line of edges ends. Lengths are counted in cells.</summary>
public sealed class BorderRenderer : StageletBehaviour
{
    private static readonly Shader OneColour = new(
        Shader.Plain.Vertex,
        """
        #version 330
        in vec4 shade;
        out vec4 pixel;

        void main()
        {
            pixel = shade;
        }
        """);

    private static readonly Area WholePage = new(Vector2.Zero, Vector2.One);

    private MeshVisual? visual;

    public SortingLayerAndOrder sorting = new();

    public Vector2 vBorderOffset;
    public Vector2 vBorderScale = new(.2f, 1);
    public Vector2 hBorderOffset;
    public Vector2 hBorderScale = new(1, .2f);

    /// <summary>Whether lines have caps.</summary>
    public bool corners = true;

    public Vector2 cornerOffset;
    public Vector2 cornerScale = new(.2f);

    /// <summary>(x, y) is the left edge of that cell.</summary>
    [RuntimeOnly]
    public List<int2> verticalBorders { get; private set; } = [];

    /// <summary>(x, y) is the lower edge of that cell.</summary>
    [RuntimeOnly]
    public List<int2> horizontalBorders { get; private set; } = [];

    /// <summary>What the bars are made of; one colour, if nobody says anything else.</summary>
    [RuntimeOnly]
    public Material material { get; set; } = new(OneColour);

    /// <summary>The parts of the material's page that upright bars, lying bars and caps show.</summary>
    [RuntimeOnly]
    public Area vB { get; set; } = WholePage;

    [RuntimeOnly]
    public Area hB { get; set; } = WholePage;

    [RuntimeOnly]
    public Area cR { get; set; } = WholePage;

    [RuntimeOnly]
    public Mesh mesh { get; set; } = new();

    public void Rebuild(List<int2> verticalBorders, List<int2> horizontalBorders)
    {
        (this.verticalBorders, this.horizontalBorders) = (verticalBorders, horizontalBorders);
        Rebuild();
    }

    public void Rebuild()
    {
        var bars = new BarMesh(Project.main != null ? Project.main.slot_offset : .77f);
        bars.Add(verticalBorders, vBorderOffset + new Vector2(0, .5f), vBorderScale, vB, isTurned: true);
        bars.Add(horizontalBorders, hBorderOffset + new Vector2(.5f, 0), hBorderScale, hB, isTurned: false);
        if (corners)
        {
            bars.Add(FindEnds(), cornerOffset, cornerScale, cR, isTurned: false);
        }

        bars.Fill(mesh);
        Show();
    }

    public void Clear()
    {
        (verticalBorders, horizontalBorders) = ([], []);
        Rebuild();
    }

    protected override void OnStart() => Rebuild();

    private void Show()
    {
        if (!visual.IsAlive())
        {
            visual = Node.GetOrAdd<MeshVisual>();
        }

        (visual.Mesh, visual.Material) = (mesh, material);
        sorting.Apply(visual);
    }

    /// <summary>The points at which no further edge goes on in the same direction, each once.</summary>
    private List<int2> FindEnds()
    {
        var ends = new List<int2>();
        AddEnds(horizontalBorders, int2.right);
        AddEnds(verticalBorders, int2.up);
        return [.. ends.Distinct()];

        void AddEnds(List<int2> edges, int2 way)
        {
            var all = edges.ToHashSet();
            foreach (var edge in edges)
            {
                ends.AddRange(all.Contains(edge - way) ? [] : [edge]);
                ends.AddRange(all.Contains(edge + way) ? [] : [edge + way]);
            }
        }
    }
}
