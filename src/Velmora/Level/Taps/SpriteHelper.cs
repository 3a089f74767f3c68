using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Velmora.Level.Taps;

/// <summary>A small picture on a tile: what its group would become.</summary>
public sealed class SpriteHelper : StageletBehaviour
{
    /// <summary>Shows a picture, or none.</summary>
    public void SetTeture(Sprite? sprite)
    {
        Node.Get<SpriteVisual>().Sprite = sprite;
        Node.SetActive(sprite != null);
    }
}
