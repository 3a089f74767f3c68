using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;

namespace Ostrel.Dioramas;

/// <summary>Shows effects among the pieces of a diorama, which hide those that are farther away.</summary>
public sealed class DioramaEffectView : EffectView
{
    public DioramaView? Diorama { get; set; }

    public override void Draw(Batch batch)
    {
        batch.Foreground = Diorama.Alive()?.GetForeground();
        base.Draw(batch);
        batch.Foreground = null;
    }
}
