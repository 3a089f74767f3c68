/*
 * Adds no members to Subject, which gets this type as argument.
 */
namespace Velmora.ClientCore.Sdk.Events;

public sealed class LoginEvent : Subject<LoginEvent>;
