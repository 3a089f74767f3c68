using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Timing;
using Velmora.AppShell.Windows;

namespace Velmora.Events.ChestChallenge;

/// <summary>Opens boxes in a window whose template has the part "Effects", and then shows what was in them.</summary>
internal sealed class BoxOpening(PopWindow window)
{
    /// <summary>From the begin to the movement, and to the window with the gifts.</summary>
    private const float TimeToStir = .3f;
    private const float TimeToGift = 2;

    /// <summary>Whether a box is being opened, or soon will be.</summary>
    private bool isRunning;

    /// <summary>Whether the player doesn't want to wait.</summary>
    public bool IsHurried { get; private set; }

    /// <summary>Called when the player wants to go on: who is in a hurry sees at once what is in the box.</summary>
    /// <returns>Whether one is being opened.</returns>
    public bool TryHurry()
    {
        IsHurried = true;
        return isRunning;
    }

    /// <summary>A box will be opened soon: until then the window must not go.</summary>
    public void Announce() => (isRunning, IsHurried) = (true, false);

    /// <param name="box">A closed one.</param>
    /// <param name="gift">What was in it, as a reward text. The player has it already.</param>
    /// <param name="opened">Called when it stands open.</param>
    public IEnumerator<Wait> Run(PrizeBox box, string gift, Action? opened = null)
    {
        if (!isRunning)
        {
            Announce();
        }

        window.StartRoutine(SpringOpen(box, opened));
        for (float age = 0; age < TimeToGift && !IsHurried; age += Clock.Step)
        {
            yield return Wait.Frame;
        }

        var shown = PopWindowBuilder.Pop(PopName.GameChestRewardPanel, gift);
        window.StepAsideFor(shown);
        yield return shown;
        isRunning = false;
    }

    private IEnumerator<Wait> SpringOpen(PrizeBox box, Action? opened)
    {
        yield return Wait.Seconds(TimeToStir);
        yield return Wait.For(box.SpringOpen(window.Node.Get<EffectField>("Effects")));
        opened?.Invoke();
    }
}
