using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Decoration.Home;

internal static class Fading
{
    /// <summary>Takes something out of the player's way with all below it, or brings it back; at once, if nobody sees it. Whether it is switched on stays as it is.</summary>
    public static void Fade(this Scenode node, bool isShown)
    {
        var group = node.GetOrAdd<UiGroup>();
        group.TakesTouches = isShown;
        var fade = group.FadeTo(isShown ? 1 : 0, .15f);
        if (!node.IsActive)
        {
            fade.Finish();
        }
    }
}
