/*
 * Holds one row of box data; what a row leaves unset stays 0 or empty text, not null.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableProofBox : TableBase
{
    public readonly int id;
    public readonly string name = "";
    public readonly int rewardDown;
    public readonly int rewardUp;
    public readonly string boxPriceId = "";
    public readonly int nextBox;
    public readonly string iconBox = "";

    public override int GetID() => id;
}
