using Ostrel.Scenes;
using Velmora.Board.Effects;

namespace Velmora.Board.Contents;

/// <summary>The voice of a kind of piece: a template names the sounds in which it differs from others.</summary>
public sealed class ContentSound : StageletBehaviour
{
    /// <summary>What it sounds like at a moment that has a name, as movements have.</summary>
    public List<Clip> clips = [];

    /// <summary>All moments at which its piece asks for a sound: a template that names another one stays silent.</summary>
    public SortedSet<string> GetClipNames() => [.. Node.GetAll<ISounded>().SelectMany(static part => part.GetSoundNames())];

    /// <returns>Whether it has a sound of its own for that.</returns>
    public bool Play(string clip_name)
    {
        if (clips.Find(clip => clip.name == clip_name) is not { } own)
        {
            return false;
        }

        EffectManager.PlaySound(own.clip);
        return true;
    }
}
