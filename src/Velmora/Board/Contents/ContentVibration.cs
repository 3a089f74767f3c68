using Ostrel.Scenes;

namespace Velmora.Board.Contents;

/// <summary>What a kind of piece lets the player's hand feel, at the same moments as its sounds.</summary>
public sealed class ContentVibration : StageletBehaviour
{
    public List<VibroClip> clips = [];

    /// <summary>A desktop lies in nobody's hand, so nothing trembles.</summary>
    public void Shot(string name)
    {
    }
}
