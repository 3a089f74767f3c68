/*
 * Names an event of its own type, without data added.
 */
namespace Velmora.ClientCore.Sdk.Events;

public sealed class AdsLoadFailEvent : Subject<AdsLoadFailEvent>;
