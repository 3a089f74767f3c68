using Ostrel.Models;

namespace Ostrel.Dioramas;

/// <summary>Where one of several pieces stands, or none.</summary>
public sealed class DioramaPlace
{
    private readonly Diorama _diorama;
    private readonly Dictionary<Piece, Task<LitPiece>> _expected = [];
    private (Piece Piece, Task<LitPiece> Light)? _coming;
    private Piece? _piece;

    internal DioramaPlace(Diorama diorama, string name) => (_diorama, Name) = (diorama, name);

    public string Name { get; }

    /// <summary>What should stand there. It is seen a few frames later, see <see cref="Shown"/>.</summary>
    public Piece? Piece
    {
        get => _piece;
        set
        {
            if (_piece != value)
            {
                _piece = value;
                _diorama.NoteChange();
            }
        }
    }

    /// <summary>What is seen there now.</summary>
    public Piece? Shown => Lit?.Piece;

    /// <summary>Whether it can be picked; if not, what is behind it can.</summary>
    public bool IsTarget { get; set; }

    internal LitPiece? Lit { get; set; }

    /// <summary>Has workers prepare what may soon stand there: then it can be seen at once. So can what is seen there now, when it returns.</summary>
    public void Expect(IEnumerable<Piece> pieces)
    {
        _expected.Clear();
        if (Lit is { } now)
        {
            _expected.Add(now.Piece, Task.FromResult(now));
        }

        foreach (var piece in pieces.Where(piece => piece != Shown))
        {
            _expected[piece] = _diorama.LightAlone(piece, this, isUrgent: false);
        }
    }

    /// <summary>Whether an expected piece could be seen at once.</summary>
    public bool IsPrepared(Piece piece) => _expected.TryGetValue(piece, out var light) && light.IsCompleted;

    /// <summary>Shows what should stand there, if its light is known.</summary>
    internal bool TryTakeFirstLight(Piece piece)
    {
        if (_coming?.Piece != piece)
        {
            _coming = (piece, _expected.TryGetValue(piece, out var expected) ? expected : _diorama.LightAlone(piece, this, isUrgent: true));
        }

        var light = _coming.Value.Light;
        if (!light.IsCompleted)
        {
            return false;
        }

        _coming = null;
        if (light.IsFaulted)
        {
            // What can't be built never comes; the old piece stays.
            _piece = Lit?.Piece;
        }

        Lit = light.GetAwaiter().GetResult();
        return true;
    }
}
