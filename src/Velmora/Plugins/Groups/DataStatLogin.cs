/*
 * Holds one user id as an immutable value, compared by content.
 */
namespace Velmora.Plugins.Groups;

public sealed record DataStatLogin(string userId);
