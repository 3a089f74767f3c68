namespace Ostrel.Drawing;

/// <summary>How finely things are drawn. What is seen stays the same.</summary>
public enum Quality
{
    /// <summary>For the weakest machines: rough edges and shadows, and fewer particles where there are many.</summary>
    Low,

    /// <summary>Pictures of models are coarse while they move.</summary>
    Medium,

    High,
}
