using System.Numerics;
using Ostrel.Dioramas;
using Ostrel.Drawing;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;
using Velmora.Social.Sharing;

namespace Velmora.Decoration.ChapterList;

/// <summary>
/// Where the photos of the rooms are made that the player has furnished in his own way, one after the other while he looks at the list. It has
/// the size of a ready-made picture, and nobody sees it.
/// </summary>
public sealed class Darkroom : DioramaView
{
    /// <summary>From where the ready-made pictures are taken, too: lower and closer than at home, since the name may cover their lower third.</summary>
    private static readonly Viewpoint Place = new(new Vector3(10.15f, 6.272f, 10.15f), new Vector3(24, 225, 0), 11.4f);

    protected override bool IsAside => true;

    /// <summary>Makes the photos that some cards lack, those first that the player sees.</summary>
    public void Develop(IEnumerable<ChapterCard> cards, ScrollView list)
    {
        StopAllRoutines();
        StartRoutine(DevelopAll([.. cards.Where(static card => card.LacksPhoto)], list));
    }

    protected override void OnCreate()
    {
        Eye = Place;
        Alpha = 0;
        Node.Layer = Photographer.Layer;
        Node.GetOrAdd<FastAO>();
    }

    /// <summary>The field of view is that of the whole height.</summary>
    protected override PictureFrame Fit(Vector2 canvas) => new(Vector2.Zero, canvas.Y / PictureFrame.Height);

    /// <summary>How far a card is from what is seen of the list.</summary>
    private static float GetDistance(ChapterCard card, ScrollView list)
    {
        var seen = list.Rect.Rect;
        return MathF.Max(0, MathF.Abs(list.Rect.ToLocal(card.Transform.Position).Y - seen.Centre.Y) - seen.Size.Y / 2);
    }

    private IEnumerator<Wait> DevelopAll(List<ChapterCard> cards, ScrollView list)
    {
        // The list comes before its photos.
        yield return Wait.Frame;
        while (cards.Count > 0)
        {
            var next = cards.OrderBy(card => GetDistance(card, list)).ThenByDescending(static card => card.IsPresent).First();
            cards.Remove(next);
            Diorama = KnownRoom.Instance.Glimpse(next.ChapterID)?.Furnished.Diorama;
            if (Diorama != null)
            {
                yield return Wait.Until(() => IsReady);
                RoomAlbum.Instance.Add(next.ChapterID, Take());
                next.ShowPhoto(isNew: true);
                Diorama = null;
            }
        }
    }

    private Sprite Take()
    {
        Alpha = 1;
        var size = Rect.Size;
        var page = Photographer.Take((int)size.X, (int)size.Y, camera =>
        {
            camera.Transform.Position = Rect.ToWorld(new Vector3(Rect.Rect.Centre, 0));
            camera.Size = Rect.ToWorld(Vector3.UnitY * size.Y / 2).Y - Rect.ToWorld(Vector3.Zero).Y;
            camera.Background = Colour.Clear;
        });
        Alpha = 0;
        page.Pixels.AsSpan()[..4].Fill(255); // As on every page, so that plain shapes can be drawn from it.
        return new Sprite(nameof(RoomAlbum), page, new Area(Vector2.Zero, Vector2.One), size);
    }
}
