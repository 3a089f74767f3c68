/*
 * Keeps what lies in a cell as one ordered list; chip, block and cage are looked up in it by type
 * at each read. Setting one goes through Replace, which rewrites the list, so don't do it while
 * looping over content.
 */
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Designs;

/// <summary>A cell of a level, or of the pieces that fall into it first, with what lies in it.</summary>
public sealed class SlotSettings(int2 position)
{
    public SlotSettings(int x, int y)
        : this(new int2(x, y))
    {
    }

    public int2 position { get; set; } = position;

    public List<SlotContent> content { get; private init; } = [];

    public SlotContent? chip
    {
        get => TryFind(SlotContent.Type.Chip);
        set => Replace(SlotContent.Type.Chip, value);
    }

    public SlotContent? block
    {
        get => TryFind(SlotContent.Type.Block);
        set => Replace(SlotContent.Type.Block, value);
    }

    public SlotContent? cage
    {
        get => TryFind(SlotContent.Type.Cage);
        set => Replace(SlotContent.Type.Cage, value);
    }

    /// <summary>
    /// The block goes before the chip; null only if the cell has neither.
    /// </summary>
    public SlotContent? current => block ?? chip;

    public bool HasContent(string name) => GetSlotContent(name) != null;

    public SlotContent? GetSlotContent(string name) => content.Find(piece => piece.name == name);

    /// <summary>A copy with one chip and one block, which lie behind everything else in it.</summary>
    public SlotSettings Clone()
    {
        var copy = new SlotSettings(position) { content = content.ConvertAll(piece => piece.Clone()) };
        // The getter finds the first chip, the setter drops all chips and appends that one: [chip
        // A, cage, block, chip B] becomes [cage, block, A], and the next line makes it [cage, A,
        // block].
        copy.chip = copy.chip;
        copy.block = copy.block;
        return copy;
    }

    public override string ToString() => DesignText.Write([("position", position.ToString())], ("content", DesignText.WriteAll(content)));

    internal static SlotSettings Parse(DesignNode node) =>
        new(node.GetCell("position")) { content = node.GetAll("content", SlotContent.Parse) };

    private SlotContent? TryFind(SlotContent.Type type)
    {
        foreach (var piece in content)
        {
            if (piece.type == type)
            {
                return piece;
            }
        }

        return null;
    }

    private void Replace(SlotContent.Type type, SlotContent? piece)
    {
        // Null thus empties the type.
        content.RemoveAll(old => old.type == type);
        if (piece != null)
        {
            // Changes the given piece itself, not a copy.
            piece.type = type;
            content.Add(piece);
        }
    }
}
