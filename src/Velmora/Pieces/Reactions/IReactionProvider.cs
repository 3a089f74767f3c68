using System.Xml.Linq;

namespace Velmora.Pieces.Reactions;

/// <summary>Something of a single level that does its part after each move, when the pieces have done theirs.</summary>
public interface IReactionProvider
{
    /// <summary>What it does is done at once, as with a <see cref="Reaction"/>.</summary>
    Action GetReactorLogic();

    void Serialize(XElement xml);

    void Deserizalie(XElement xml);
}
