namespace Velmora.Board.Traits;

/// <summary>Decides itself whether more of its kind may come.</summary>
public interface IGeneratedWithCondition
{
    bool GenerationCondition();
}
