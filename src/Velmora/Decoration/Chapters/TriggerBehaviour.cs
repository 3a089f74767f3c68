namespace Velmora.Decoration.Chapters;

/// <summary>What a purchase does to a spot.</summary>
public enum TriggerBehaviour
{
    /// <summary>Places furniture.</summary>
    PutInt = 0,

    /// <summary>Clears something away.</summary>
    PutOut = 1,
}
