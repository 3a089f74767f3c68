using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.Effects;

/// <summary>
/// Shows the particles of a field, all or some layers of them, at its own place between the other visuals: one for what lies
/// behind the pieces, one for what lies before them.
/// </summary>
public class EffectView : Visual
{
    public EffectField? Field { get; set; }

    public EffectLayers Layers { get; set; } = EffectLayers.All;

    public override void Draw(Batch batch)
    {
        if (Field.Alive() is not { IsEnabled: true } field)
        {
            return;
        }

        for (var layer = EffectLayers.Back; layer <= EffectLayers.Top; layer = (EffectLayers)((int)layer * 2))
        {
            if ((Layers & layer) != 0)
            {
                field.Draw(batch, layer);
            }
        }
    }
}
