namespace Velmora.Board.Designs;

/// <summary>How a cube changes its colour after each move: through its own list, or at random.</summary>
public sealed class DiscolorElementExtension
{
    public bool activeDiscolorRandom;
    public int randomListCount;
    public List<int> randomList = [];
    public GeneratorGroup discolorElementOfGroup = new();

    public override string ToString() => DesignText.Write(
        [
            ("activeDiscolorRandom", activeDiscolorRandom.ToString()), ("randomListCount", randomListCount),
            ("randomList", DesignText.Write(randomList)),
        ],
        ("discolorElementOfGroup", discolorElementOfGroup.ToString()));

    internal static DiscolorElementExtension Parse(DesignNode? node)
    {
        var extension = new DiscolorElementExtension();
        if (node != null)
        {
            extension.activeDiscolorRandom = node.GetBool("activeDiscolorRandom");
            extension.randomListCount = node.GetInt("randomListCount");
            extension.randomList = node.Has("randomList") ? node.GetNumbers("randomList") : [];
            extension.discolorElementOfGroup = node.TryGet("discolorElementOfGroup") is { } group ? GeneratorGroup.Parse(group) : new GeneratorGroup();
        }

        return extension;
    }
}
