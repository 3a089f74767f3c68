/*
 * Tells a move from a match; zero, the default value, is neither.
 */
namespace Velmora.Pieces.Reactions;

public enum ReactionType
{
    Move = 1,
    Match = 2,
}
