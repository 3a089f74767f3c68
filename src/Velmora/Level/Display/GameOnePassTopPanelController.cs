/*
 * Fills a sliding band with the medal picture and sentence that belong to the current attempt,
 * then lets SlidingBand run it.
 */
using Ostrel.Input;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Resources;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>Tells at the begin of a level which medals a win at this attempt brings. A touch shortens it.</summary>
public sealed class GameOnePassTopPanelController : SlidingBand
{
    private const int MedalPictures = 4;

    protected override float ReadingTime => .9f;

    protected override float LeastReadingTime => .3f;

    public override void EveryFrame()
    {
        // Once set, the flag stays set, so a touch that ends in a single frame still shortens the
        // band.
        speedUp |= Pointer.WentUp;
        base.EveryFrame();
    }

    protected override void Show()
    {
        // Attempt 6 shows medal 4, and a missing session counts as attempt 1.
        int medal = Math.Clamp(SessionInfo.current?.played.Attempt ?? 1, 1, MedalPictures);
        Node.Get<Image>("content/Icon").Sprite = AssetLoaderUtils.GetSprite(AssetLoaderUtils.publictexture_prefix, $"ui_onepass_icon_medal{medal}");
        Node.Get<Label>("content/Text").Text = LocaleConfigManager.Instance.GetLocalizedString(TessalyCommonConst.GetLocalKey($"UI_ONE_THROUGH_Tips_{medal}"));
        base.Show();
    }
}
