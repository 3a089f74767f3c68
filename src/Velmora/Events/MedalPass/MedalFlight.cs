using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;

namespace Velmora.Events.MedalPass;

/// <summary>Lets new medals fly to their counter, where they are counted up.</summary>
internal static class MedalFlight
{
    private const int MostMedals = 6;
    private const float TimeToSee = .5f;
    private const float TimeBetween = .09f;
    private const float FlyTime = .6f;
    private const float CountTime = .5f;

    /// <summary>How far they stray to the side, in world units.</summary>
    private const float Stray = 1.6f;

    /// <param name="window">The window with the counter.</param>
    /// <param name="start">The picture of the medals, from which they come.</param>
    /// <param name="icon">The counter's picture.</param>
    /// <param name="from">As many as there were.</param>
    /// <param name="to">As many as there are.</param>
    /// <param name="show">Shows a number in between.</param>
    public static IEnumerator<Wait> Fly(Scenode window, Image start, Scenode icon, int from, int to, Action<int> show)
    {
        yield return Wait.Seconds(TimeToSee);
        for (int i = 0; i < Math.Min(to - from, MostMedals); i++)
        {
            var medal = new Scenode("Medal", window).Add<Image>();
            (medal.Sprite, medal.IsTarget, medal.Rect.Size) = (start.Sprite, false, start.Rect.Size * .8f);
            medal.Transform.Position = start.Transform.Position;
            var end = icon.Transform.Position;
            var bend = (start.Transform.Position + end) / 2 + new Vector3(Dice.Range(-Stray, Stray), 0, 0);
            medal.Transform.ScaleTo(icon.Rect.Width / medal.Rect.Width, FlyTime, Eases.In);
            medal.Transform.FlyAlong([bend, end], FlyTime, Eases.InOut).Then(() =>
            {
                medal.Node.Destroy();
                window.Get<EffectField>("Effects").Play("medal-counted", new Cue(end));
                icon.Transform.LocalScale = new Vector3(1.25f);
                icon.Transform.ScaleTo(1, .2f);
            });
            yield return Wait.Seconds(TimeBetween);
        }

        yield return Wait.Seconds(FlyTime / 2);
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.Cash_Sound_ID);
        yield return Wait.For(Tweens.Count(icon, from, to, CountTime, show));
    }
}
