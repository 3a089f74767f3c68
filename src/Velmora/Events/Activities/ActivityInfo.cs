using Velmora.ClientCore.Storage;

namespace Velmora.Events.Activities;

/// <summary>The player's part in the activities of a kind, as it is saved. They come one after another.</summary>
public abstract class ActivityInfo
{
    /// <summary>Activities whose end the player has seen; they never start again.</summary>
    public abstract StorageList<string> HasFinishActivityIds { get; }

    /// <summary>Whether the present one is over for him.</summary>
    public bool IsFinished => HasFinishActivityIds.Contains(ActivityId);

    /// <summary>The activity that the rest belongs to.</summary>
    protected abstract string ActivityId { get; }

    public void Finish()
    {
        if (!IsFinished)
        {
            HasFinishActivityIds.Add(ActivityId);
        }
    }
}
