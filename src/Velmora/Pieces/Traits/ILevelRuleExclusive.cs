using Velmora.Level.Rules;

namespace Velmora.Pieces.Traits;

/// <summary>Only makes sense with certain rules.</summary>
public interface ILevelRuleExclusive
{
    bool IsCompatibleWith(LevelRule rule);
}
