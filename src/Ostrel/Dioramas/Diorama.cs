using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Models;

namespace Ostrel.Dioramas;

/// <summary>
/// Models that stand together and light each other, looked at from outside like a doll's house. Workers find out their shapes and
/// their light. What it shows is always finished: a new piece comes as soon as its own light is known, and what it changes for the
/// others follows a little later.
/// </summary>
public sealed class Diorama
{
    /// <summary>While somebody plays, the game and the graphics driver need the other half.</summary>
    private static readonly int HalfOfAll = Math.Max(1, Environment.ProcessorCount / 2);

    private readonly LightBaker _baker = new();
    private readonly List<DioramaPlace> _places = [];
    private Task<List<LitPiece>>? _baking;
    private Piece[] _baked = [];
    private float _progress;
    private DioramaPicture? _picture;

    /// <summary>Whether the light of everything that stands there now is known.</summary>
    public bool IsReady { get; private set; }

    /// <summary>From 0 to 1, how far that is.</summary>
    public float Progress => IsReady ? 1 : Volatile.Read(ref _progress);

    /// <summary>Whether its picture outlives the view, so that the next one shows it at once. Whoever has no more use for it switches that off.</summary>
    public bool KeepsPicture
    {
        get;
        set
        {
            field = value;
            if (!value)
            {
                TakePicture()?.Clear();
            }
        }
    }

    /// <summary>Nobody sees it, but it keeps the light of the window from coming in elsewhere.</summary>
    public Piece? Blind { get; init; }

    /// <summary>What can be shown now, another list each time it changes.</summary>
    public IReadOnlyList<LitPiece> Pieces { get; private set; } = [];

    internal LitPiece? LitBlind { get; private set; }

    /// <summary>Places are drawn from the last to the first: what hides others should come late.</summary>
    public DioramaPlace AddPlace(string name, Piece? piece = null)
    {
        var place = new DioramaPlace(this, name) { Piece = piece };
        _places.Add(place);
        return place;
    }

    /// <summary>Gives the workers what is new, and takes what they have finished. To be called once a frame until all is ready.</summary>
    public void Advance()
    {
        if (!IsReady && (Pieces.Count == 0 || TakeNewPieces()))
        {
            Light();
        }
    }

    /// <summary>The nearest place whose piece a ray meets. Through a window pane it meets nothing, but the window is meant.</summary>
    public DioramaPlace? TryPick(Ray ray)
    {
        DioramaPlace? found = null, around = null;
        float nearest = float.PositiveInfinity, smallest = float.PositiveInfinity;
        foreach (var place in _places)
        {
            if (!place.IsTarget || place.Shown is not { } piece)
            {
                continue;
            }

            if (piece.Trace(ray, nearest) is var distance && distance < nearest)
            {
                (found, nearest) = (place, distance);
            }

            float size = piece.Extent.Size.Length();
            if (size < smallest && piece.Extent.IsHit(ray, float.PositiveInfinity))
            {
                (around, smallest) = (place, size);
            }
        }

        return found ?? around;
    }

    internal void NoteChange() => IsReady = false;

    /// <summary>Takes a picture from a view that has no more use for it.</summary>
    /// <param name="picture">The picture.</param>
    /// <param name="rests">Whether it may be long until another view takes it.</param>
    internal void LeavePicture(DioramaPicture picture, bool rests)
    {
        TakePicture()?.Clear();
        if (KeepsPicture)
        {
            picture.Lifted.Show(null, default);
            picture.Outlined.Show(null, default);
            _picture = picture;
            if (rests)
            {
                picture.Rest();
            }
        }
        else
        {
            picture.Clear();
        }
    }

    /// <summary>The picture that the last view has left, if it has.</summary>
    internal DioramaPicture? TakePicture()
    {
        var picture = _picture;
        _picture = null;
        return picture;
    }

    /// <summary>A piece in the light of all others, if it stood at a place.</summary>
    /// <param name="piece">The piece.</param>
    /// <param name="place">The place.</param>
    /// <param name="isUrgent">Whether the player waits for it.</param>
    internal Task<LitPiece> LightAlone(Piece piece, DioramaPlace place, bool isUrgent)
    {
        Piece[] others = [.. _places.Where(other => other != place).Select(other => other.Piece).OfType<Piece>()];
        return RunningGame.Current.Host.Work(() => LightBaker.BakeAlone(piece, others, isUrgent ? Environment.ProcessorCount : HalfOfAll));
    }

    /// <summary>What only goes stays until the light without it is known: nobody should see the dark floor beneath.</summary>
    /// <returns>Whether all new pieces have been there before.</returns>
    private bool TakeNewPieces()
    {
        bool hasChanged = false, isComplete = true;
        foreach (var place in _places)
        {
            if (place.Piece is { } piece && place.Shown != piece)
            {
                bool isKnown = place.TryTakeFirstLight(piece);
                hasChanged |= isKnown;
                isComplete &= isKnown;
            }
        }

        if (hasChanged)
        {
            Pieces = [.. _places.Select(place => place.Lit).OfType<LitPiece>()];
        }

        // The frame that shows new pieces has enough to do; the light for the others can wait for the next one.
        return isComplete && !hasChanged;
    }

    private void Light()
    {
        Piece[] wanted = [.. _places.Select(place => place.Piece).OfType<Piece>()];
        if (_baking is { IsCompleted: true } ended)
        {
            _baking = null;
            if (wanted.SequenceEqual(_baked))
            {
                IsReady = true;
                Take(ended.GetAwaiter().GetResult());
                return;
            }
        }

        if (_baking == null)
        {
            _baked = wanted;
            bool isFirst = Pieces.Count == 0;
            _baking = RunningGame.Current.Host.Work(() => Bake(wanted, isFirst));
        }
    }

    /// <summary>On a worker.</summary>
    private List<LitPiece> Bake(Piece[] pieces, bool isFirst)
    {
        LitBlind ??= Blind == null ? null : LightBaker.BakeAlone(Blind, [], HalfOfAll);

        return _baker.Bake(pieces, isFirst ? -1 : HalfOfAll, share => Volatile.Write(ref _progress, share));
    }

    private void Take(List<LitPiece> pieces)
    {
        Pieces = pieces;
        foreach (var place in _places)
        {
            place.Lit = pieces.Find(piece => piece.Piece == place.Piece);
        }
    }
}
