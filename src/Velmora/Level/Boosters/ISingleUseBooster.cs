namespace Velmora.Level.Boosters;

/// <summary>A booster that works by itself. Whoever puts it into the queue has paid for it.</summary>
public abstract class ISingleUseBooster : IBooster
{
}
