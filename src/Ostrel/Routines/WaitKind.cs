/*
 * Tells what ends a wait; Frame is zero, so a default Wait has it.
 */
namespace Ostrel.Routines;

internal enum WaitKind
{
    Frame,
    EndOfFrame,
    Seconds,
    RealSeconds,
    Condition,
    Steps,
}
