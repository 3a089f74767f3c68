using Ostrel.Templates;
using Velmora.Board.Colours;

namespace Velmora.Level.Display;

/// <summary>The counter of one colour.</summary>
public sealed class TargetCounterColor : TargetCounter
{
    private ItemColor _color;

    [RuntimeOnly]
    public ItemColor color
    {
        get => _color;
        set
        {
            _color = value;
            foreach (var picture in Node.GetAll<SetSpriteColor>())
            {
                picture.SetColor(value);
            }
        }
    }
}
