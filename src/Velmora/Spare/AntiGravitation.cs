using Velmora.Board.Cells;
using Velmora.ClientCore.Utilities;

namespace Velmora.Spare;

/// <summary>Lets pieces fall to other sides: each cell names its own as parameters that are true. Cells without any hold their pieces.</summary>
public sealed class AntiGravitation : ILevelExtension
{
    public override void Setup(LevelExtensionInfo info)
    {
        this.info = info;
        foreach (var (place, cell) in Slot.all)
        {
            cell.falling.Clear();
            if (info.GetSlot(place) is not { } settings)
            {
                continue;
            }

            foreach (var side in Utils.straightSides)
            {
                if (settings[side.ToString()].Bool)
                {
                    cell.falling.Add(side, null);
                }
            }

            cell.CulculateFallingSlot();
        }
    }
}
