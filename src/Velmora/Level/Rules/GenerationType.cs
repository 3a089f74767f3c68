namespace Velmora.Level.Rules;

/// <summary>The steps in which a new board gets its colours.</summary>
public enum GenerationType
{
    AllUnkonwn = 0,
    EvenSlots = 1,
    OddSlots = 2,
    EvenFinal = 3,
}
