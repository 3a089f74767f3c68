/*
 * Keeps one of two ways to choose a cube's next colour, and reads and writes that choice as JSON.
 * GetColor either draws from the nested generator group or steps through randomList by index,
 * starting again at its end. Parse and ToString have to use the same names.
 */
using Velmora.Board.Colours;

namespace Velmora.Board.Designs;

/// <summary>How a cube changes its colour after each move: through its own list, or at random.</summary>
public sealed class DiscolorElementExtension
{
    public bool activeDiscolorRandom;
    public int randomListCount;
    public List<int> randomList = [];
    public GeneratorGroup discolorElementOfGroup = new();

    /// <summary>The colour that comes after so many others; Unknown if none does.</summary>
    public ItemColor GetColor(int index)
    {
        if (activeDiscolorRandom)
        {
            // Has to come before the draw, as nothing else here prepares the group.
            discolorElementOfGroup.Init();
            return discolorElementOfGroup.GenerateItemColor();
        }

        // Numbers that aren't physical colours drop out first, so index counts only the rest: with
        // two left, index 5 gives 5 % 2 = 1, the second. It must not be negative.
        var colors = randomList.FindAll(static color => ItemColorUtils.physiscalColors.Contains((ItemColor)color));
        // randomListCount only switches the list on; it doesn't limit its length.
        return randomListCount > 0 && colors.Count > 0 ? (ItemColor)colors[index % colors.Count] : ItemColor.Unknown;
    }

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
            // A record without the list gets an empty one, for which GetColor returns Unknown.
            extension.randomList = node.Has("randomList") ? node.GetNumbers("randomList") : [];
            extension.discolorElementOfGroup = node.TryGet("discolorElementOfGroup") is { } group ? GeneratorGroup.Parse(group) : new GeneratorGroup();
        }

        return extension;
    }
}
