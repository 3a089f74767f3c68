using Ostrel.Hosting;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Board.Contents;

/// <content>How it takes hits, and how it goes.</content>
public abstract partial class ISlotContent
{
    /// <param name="reason">Why it is hit.</param>
    /// <param name="from">What hits it.</param>
    public virtual void Hit(HitReason reason, ILiveContent? from)
    {
        if (!isActiveContent || (this is IDestroyable && destroying))
        {
            return;
        }

        hitReason = reason;
        if (this is ILayered layered && --layered.layer >= 1)
        {
            layered.OnChangeLayer(layered.layer);
            return;
        }

        Project.onSlotContentPrepareToDestroy.Call(this);
        if (this is IDestroyable destroyable)
        {
            willbeDestroyed = true;
            StartRoutine(_Destroying(destroyable));
        }
    }

    /// <summary>Frees its cell at once, and is gone.</summary>
    public void Leave()
    {
        slot?.DetachContent(this);
        Kill();
    }

    public virtual void OnStartDestroying()
    {
    }

    /// <summary>Called if <see cref="destroyCompleteEffectName"/> is given.</summary>
    public virtual void PlayDestroyCompleteEffect(Slot slot)
    {
    }

    /// <summary>A mistake in a piece's own end must not keep it on the board.</summary>
    private static void LogError(Exception error) => Log.Error($"A piece failed at its end: {error}");

    private IEnumerator<Wait> _Destroying(IDestroyable destroyable)
    {
        if (destroying)
        {
            yield break;
        }

        destroying = true;
        gravityLockers.Add(this);
        try
        {
            Project.onChipCrush.Call();
            OnStartDestroying();
            yield return Wait.Frame;

            AnnounceEnd();
            yield return Wait.For(Guard(destroyable));
        }
        finally
        {
            gravityLockers.Remove(this);
        }

        Leave();
    }

    private void AnnounceEnd()
    {
        try
        {
            if (destroyCompleteEffectName.Length > 0 && slot is { } cell)
            {
                PlayDestroyCompleteEffect(cell);
            }

            Project.onSlotContentDestroyed.Call(this);
        }
        catch (Exception error)
        {
            LogError(error);
        }
    }

    /// <summary>The piece's own steps, as far as they get without a mistake.</summary>
    private static IEnumerator<Wait> Guard(IDestroyable destroyable)
    {
        using var steps = destroyable.Destroying();
        while (true)
        {
            try
            {
                if (!steps.MoveNext())
                {
                    yield break;
                }
            }
            catch (Exception error)
            {
                LogError(error);
                yield break;
            }

            yield return steps.Current;
        }
    }
}
