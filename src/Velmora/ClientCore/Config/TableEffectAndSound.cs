namespace Velmora.ClientCore.Config;

/// <summary>What is seen and heard at an event on the board: an effect by its name, and a row of <see cref="TableSound"/>.</summary>
public sealed class TableEffectAndSound : TableBase
{
    public readonly int id;
    public readonly string name = "";
    public readonly string effectName = "";
    public readonly int Sound_ID;
    public readonly string soundName = "";
    public readonly string description = "";
    public readonly string beizhu = "";

    public override int GetID() => id;
}
