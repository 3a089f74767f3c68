using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Figures;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;

namespace Velmora.AppShell.SceneSwitch;

/// <summary>The cover between two scenes: a round hole closes over the old one, the dog keeps the player company, and the hole opens on the new one.</summary>
public sealed class LoadingTip : StageletBehaviour, IUiElement
{
    private const float HoleTime = .28f;
    private const float ContentTime = .1f;

    /// <summary>How long the dog is seen at least, so that quick changes don't flicker. The new scene is loaded meanwhile.</summary>
    private const float TimeToSee = .35f;

    private bool isClosed;
    private double seenSince;

    public Hole Hole { get; set; } = null!;

    /// <summary>What the hole is in.</summary>
    public HoleImage Cover { get; set; } = null!;

    /// <summary>What is seen on the closed cover.</summary>
    public Scenode Content { get; set; } = null!;

    public Figure Figure { get; set; } = null!;

    /// <summary>The pictures that the dog may be thinking of.</summary>
    public List<Sprite> loadingImage { get; set; } = [];

    public Scenode loadingTrans { get; set; } = null!;

    public Image loading { get; set; } = null!;

    /// <summary>The size at which the hole shows everything.</summary>
    private float WholeScreen => Rect.Size.Length() + 20;

    public IEnumerator<Wait> ShowLoading(bool withPicture)
    {
        if (!Node.IsActiveSelf)
        {
            Node.SetActive(true);
            Hole.Rect.Size = new Vector2(WholeScreen);
            Content.GetOrAdd<UiGroup>().Opacity = 0;
        }

        isClosed = true;
        if (withPicture)
        {
            loading.Sprite = loadingImage[Dice.Range(0, loadingImage.Count)];
        }

        PageSupply.Order(Content.GetAll<Image>().Select(static image => image.Sprite));
        yield return Wait.For(MoveHole(0));
        PageSupply.SetCover(Cover);
        loadingTrans.SetActive(withPicture);
        if (withPicture)
        {
            loadingTrans.Transform.LocalScale = Vector3.Zero;
            loadingTrans.Transform.ScaleTo(1, .3f, Eases.BackOut).After(.1f);
        }

        Figure.Play("happy", loops: true);
        Figure.Transform.LocalScale = new Vector3(.6f);
        Figure.Transform.ScaleTo(1, .25f, Eases.BackOut);
        Fade(1);
        seenSince = Clock.UnscaledNow;
    }

    public IEnumerator<Wait> HideLoading()
    {
        isClosed = false;

        // The new scene has begun by then, and what it lacks is looked for anew.
        yield return Wait.Frame;
        PageSupply.SetCover(Cover);
        yield return Wait.Until(() => isClosed || (Clock.UnscaledNow - seenSince >= TimeToSee && !PageSupply.LacksPages));
        if (isClosed)
        {
            yield break;
        }

        PageSupply.SetCover(null);
        Fade(0);
        yield return Wait.For(MoveHole(WholeScreen).After(ContentTime / 2));

        // Another change of scenes may have begun meanwhile.
        if (!isClosed)
        {
            Node.SetActive(false);
        }
    }

    private Tween MoveHole(float end)
    {
        float start = Hole.Rect.Width;
        return Tweens.Start(Node, "hole", HoleTime, share => Hole.Rect.Size = new Vector2(start + (end - start) * share), Eases.InOut);
    }

    private void Fade(float end) => Content.GetOrAdd<UiGroup>().FadeTo(end, ContentTime);
}
