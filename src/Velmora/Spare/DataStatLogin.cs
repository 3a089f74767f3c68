/*
 * Holds a user ID; as a record, it is compared by value.
 */
namespace Velmora.Spare;

public sealed record DataStatLogin(string userId);
