namespace Velmora.ClientCore.Config;

/// <summary>
/// A sound or a piece of music. The types "steps 5" and "turns 3" are sets of so many files, _1, _2 and so on:
/// one after the other while they follow closely, or any but the last one played. "short" behind it thins out
/// crowds of such sounds, "fanfare" lets the music step back.
/// </summary>
public sealed class TableSound : TableBase
{
    public readonly int id;
    public readonly string Sound_Res = "";
    public readonly string Sound_Name = "";
    public readonly string Sound_Type = "";
    public readonly string beizhu = "";
    public readonly string beizhu1 = "";
    public readonly string beizhu2 = "";

    /// <summary>How many files take turns for it.</summary>
    public int FileCount => Sound_Type.Split(' ') is ["steps" or "turns" or "tune", var count, ..] && int.TryParse(count, out int files) ? files : 1;

    public override int GetID() => id;
}
