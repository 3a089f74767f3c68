using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;

namespace Velmora.Spare;

/// <summary>Changes a thing with its height on the screen, as things near and far do when a list is scrolled. Without a camera nothing changes.</summary>
public abstract class ParallaxBehaviour : StageletBehaviour, IAfterUpdates
{
    private float lastTime = float.NaN;

    /// <summary>What is looked at instead of the thing itself.</summary>
    public Scenode? pivot;

    /// <summary>The heights at which it begins and ends, as shares of the screen from its lower edge. Beyond them it goes on.</summary>
    public float start;
    public float end = 1;

    public bool linear = true;

    [RuntimeOnly]
    public Camera? parallaxCamera { get; set; }

    /// <summary>How the change spreads over the way, unless it is linear.</summary>
    [RuntimeOnly]
    public Ease curve { get; set; } = Eases.InOut;

    public void SetCamera(Camera camera) => parallaxCamera = camera;

    public void AfterUpdates()
    {
        if (!parallaxCamera.IsAlive())
        {
            return;
        }

        float height = parallaxCamera.ToScreen((pivot.Alive() ?? Node).Transform.Position).Y / RunningGame.Current.Host.Window.Height;
        float time = (height - start) / (end - start);
        if (time != lastTime)
        {
            lastTime = time;
            Show(linear ? time : curve(time));
        }
    }

    /// <param name="time">0 at the first height, 1 at the last one.</param>
    protected abstract void Show(float time);
}
