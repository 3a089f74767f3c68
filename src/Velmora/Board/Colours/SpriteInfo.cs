using Ostrel.Drawing;
using Ostrel.Templates;

namespace Velmora.Board.Colours;

/// <summary>The picture that stands for a colour.</summary>
public sealed class SpriteInfo : IAuthoredRecord
{
    public ItemColor color;
    public Sprite? sprite;
}
