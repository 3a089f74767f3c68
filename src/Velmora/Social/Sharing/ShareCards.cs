using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.ClientCore.Resources;

namespace Velmora.Social.Sharing;

/// <summary>Pictures of the game for whoever tells others of it. They are drawn when somebody is about to.</summary>
internal static class ShareCards
{
    public const string Invitation = "invite_share";

    private const string Logo = "waterprint_logo";

    /// <summary>Draws those that are missing.</summary>
    public static void Save()
    {
        saveInvitePic(Logo);
        saveInvitePic(Invitation);
    }

    /// <summary>Draws the template of that name into a file, once.</summary>
    private static void saveInvitePic(string name)
    {
        string path = ShareFolder.GetPath(name);
        if (!ShareFolder.Has(path) && ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Share/" + name).Alive() is { } template)
        {
            _ = ShareFolder.Save(path, Draw(template));
        }
    }

    /// <summary>A unit becomes a pixel.</summary>
    private static Page Draw(Scenode template)
    {
        var card = template.Instantiate();
        try
        {
            card.Layer = Photographer.Layer;
            card.Transform.LocalScale /= UiCanvas.UnitsAWorldUnit;
            var size = card.Rect.Size;
            return Photographer.Take((int)size.X, (int)size.Y, camera =>
                (camera.Size, camera.Background) = (size.Y / UiCanvas.UnitsAWorldUnit / 2, Colour.Clear));
        }
        finally
        {
            card.Destroy();
        }
    }
}
