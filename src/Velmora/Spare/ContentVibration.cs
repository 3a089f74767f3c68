using Ostrel.Scenes;
using Velmora.Board.Contents;

namespace Velmora.Spare;

/// <summary>What a kind of piece lets the player's hand feel, at the same moments as its sounds.</summary>
public sealed class ContentVibration : StageletBehaviour
{
    public List<VibroClip> clips = [];

    /// <summary>The moments of its piece's sounds.</summary>
    public SortedSet<string> GetClipNames() => [.. Node.GetAll<ISounded>().SelectMany(static part => part.GetSoundNames())];

    /// <summary>A desktop lies in nobody's hand, so nothing trembles.</summary>
    public void Shot(string name)
    {
    }
}
