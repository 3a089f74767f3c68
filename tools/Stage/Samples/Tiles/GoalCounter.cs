using System.Globalization;
using Ostrel.Effects;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Stage.Samples.Tiles;

/// <summary>How many pieces of a kind are still wanted. In the end a tick takes the place of the number.</summary>
internal sealed class GoalCounter : StageletBehaviour, IUiElement
{
    private int _left;
    private int _onTheWay;

    public Kind Kind { get; private set; } = null!;

    public bool IsComplete => _left == 0;

    private Mover Picture => Node.Get<Mover>("TargetImage");

    private Mover Tick => Node.Get<Mover>("Tick");

    private Label Number => Node.Get<Label>("TargetText");

    public void Show(Kind kind, EffectField effects)
    {
        Kind = kind;
        Node.Get<Image>("TargetImage").Sprite = kind.Look.Piece;
        foreach (string part in (string[])["TargetImage", "Tick"])
        {
            Node.Find(part).Add<Mover>().Field = effects;
        }

        Begin();
    }

    public void Begin()
    {
        _left = 12;
        Number.Text = _left.ToString(CultureInfo.CurrentCulture);
        Number.Node.SetActive(true);
        Tick.Node.SetActive(false);
    }

    /// <summary>Whether it wants another piece; that one must then arrive.</summary>
    public bool TryAwait()
    {
        bool isWanted = _onTheWay < _left;
        _onTheWay += isWanted ? 1 : 0;
        return isWanted;
    }

    /// <summary>A piece has arrived.</summary>
    /// <returns>Whether it was the last one.</returns>
    public bool Count()
    {
        _onTheWay--;
        _left--;
        Number.Text = _left.ToString(CultureInfo.CurrentCulture);
        Picture.Play(IsComplete ? "counter-done" : "counter-hit");
        if (IsComplete)
        {
            Number.Node.SetActive(false);
            Tick.Node.SetActive(true);
            Tick.Play("tick");
        }

        return IsComplete;
    }
}
