namespace Velmora.ClientCore.Config;

/// <summary>The numbers of the whole game, in the one row 0. <see cref="life_time"/> is in seconds.</summary>
public sealed class TableGame : TableBase
{
    public readonly int id;
    public readonly string version = "";
    public readonly int levelMax;
    public readonly int default_coin;
    public readonly int default_cash;
    public readonly int default_life;
    public readonly int life_time;
    public readonly int win_reward;
    public readonly int win_reward_cash;
    public readonly int move_reward;
    public readonly int reward_bind_fb;

    public override int GetID() => id;
}
