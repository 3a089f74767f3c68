using Ostrel.Hosting;
using Velmora.Board.Colours;

namespace Velmora.Board.Designs;

/// <summary>Draws colours by their weights.</summary>
internal sealed class ColourDraw
{
    private const int DefaultWeight = 10;

    // Up to which draw each of the six colours is taken; 0 for one that never is.
    private readonly float[] limits = new float[ItemColorUtils.physiscalColors.Length];
    private float share;
    private bool isPrepared;
    private bool hasWarned;

    /// <summary>Reads the weights, once. Lists that don't fit the level's number of colours are made to fit.</summary>
    /// <param name="otherWeight">The weight of the draws that yield no colour.</param>
    public void Prepare(List<ItemColor> keys, List<int> values, int otherWeight)
    {
        if (isPrepared)
        {
            return;
        }

        isPrepared = true;
        if (LevelDesign.selected is { } design)
        {
            Fit(keys, values, design.colorCount);
        }

        var weights = new Dictionary<ItemColor, int>();
        for (int i = 0; i < Math.Min(keys.Count, values.Count); i++)
        {
            weights[keys[i]] = values[i];
        }

        float total = weights.Values.Sum() + otherWeight;
        foreach (var colour in ItemColorUtils.physiscalColors)
        {
            if (total > 0 && weights.GetValueOrDefault(colour) is >= 1 and var weight)
            {
                limits[(int)colour] = share += weight / total;
            }
        }
    }

    /// <summary>One draw; Unknown when it yields no colour.</summary>
    public ItemColor Get() => Find(Dice.Value);

    /// <summary>A colour in any case, as if drawn until there is one. Where none has a weight it is red, the first of every level.</summary>
    public ItemColor GetSome()
    {
        if (share == 0 && !hasWarned)
        {
            hasWarned = true;
            Log.Error("A level draws from a group without colours: red tiles take their place.");
        }

        var colour = Find(Dice.Value * Math.Min(share, 1));
        return colour != ItemColor.Unknown ? colour : (ItemColor)Array.IndexOf(limits, share);
    }

    private static void Fit(List<ItemColor> keys, List<int> values, int colourCount)
    {
        if (keys.Count > colourCount)
        {
            keys.RemoveRange(colourCount, keys.Count - colourCount);
        }
        else if (keys.Count < colourCount)
        {
            foreach (var colour in ItemColorUtils.physiscalColors.Take(colourCount).Except(keys).ToList())
            {
                keys.Add(colour);
                values.Insert(keys.Count - 1, DefaultWeight);
            }
        }
    }

    private ItemColor Find(float draw)
    {
        for (int i = 0; i < limits.Length; i++)
        {
            if (limits[i] > draw)
            {
                return (ItemColor)i;
            }
        }

        return ItemColor.Unknown;
    }
}
