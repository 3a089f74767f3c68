using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Velmora.Social.Sharing;

/// <summary>Takes pictures of what lies on a layer that nobody else sees.</summary>
internal static class Photographer
{
    public const int Layer = 30;

    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="aim">Says what the camera sees, and before which background.</param>
    public static Page Take(int width, int height, Action<Camera> aim)
    {
        var node = new Scenode(nameof(Photographer));
        node.SetActive(false);
        try
        {
            var camera = node.Add<Camera>();
            camera.Mask = Layers.Mask(Layer);
            aim(camera);
            return Painter.TakePicture(camera, width, height);
        }
        finally
        {
            node.Destroy();
        }
    }
}
