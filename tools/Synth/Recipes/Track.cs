using Synth.Instruments;

namespace Synth.Recipes;

/// <summary>What every recipe comes down to: notes, the room they sound in, and how loud the result shall be.</summary>
public sealed record Track(string Name, SoundClass Class, IReadOnlyList<Note> Notes)
{
    /// <summary>The resource folder that it belongs to.</summary>
    public string Folder { get; init; } = "";

    /// <summary>Changes when the track would sound otherwise.</summary>
    public string Digest { get; init; } = "";

    /// <summary>The exact length of a loop; 0 for a sound that just ends.</summary>
    public double LoopSeconds { get; init; }
    public double Length { get; init; } = 10;

    /// <summary>What sounds before this time breaks off there, echo and all, so that a blow falls into silence; 0 for none.</summary>
    public double Hush { get; init; }
    public double Room { get; init; }
    public double RoomSeconds { get; init; } = .5;
    public double Drive { get; init; }
    public double Treble { get; init; } = 9000;
}
