using System.Numerics;
using Ostrel.Animation;
using Ostrel.Dioramas;
using Ostrel.Routines;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;

namespace Velmora.Decoration.ChapterList;

/// <summary>
/// A room as it stands now, over the ready-made picture of it. Both are taken from the same place, so that only the furniture seems to change when
/// this one fades in.
/// </summary>
public sealed class RoomPhoto : DioramaView
{
    private const float FadeTime = .4f;

    /// <summary>Lower and closer than at home: the pictures are wide, and the name may cover their lower third.</summary>
    private static readonly Viewpoint Place = new(new Vector3(10.15f, 6.272f, 10.15f), new Vector3(24, 225, 0), 11.4f);

    protected override bool IsAside => true;

    /// <summary>Takes the photo of a chapter's room, and shows it when it is finished.</summary>
    public void Take(int chapter)
    {
        Node.SetActive(true);
        StartRoutine(Develop(chapter));
    }

    protected override void OnCreate()
    {
        Eye = Place;
        Node.GetOrAdd<FastAO>();
    }

    /// <summary>The field of view is that of the whole height.</summary>
    protected override PictureFrame Fit(Vector2 canvas) => new(Vector2.Zero, canvas.Y / PictureFrame.Height);

    private IEnumerator<Wait> Develop(int chapter)
    {
        Alpha = 0;

        // The list comes before its photo.
        yield return Wait.Frame;
        Diorama = KnownRoom.Instance.Glimpse(chapter)?.Furnished.Diorama;
        yield return Wait.Until(() => IsReady);
        yield return Wait.For(Tweens.Start(this, "alpha", FadeTime, share => Alpha = share));
    }
}
