/*
 * Tells how the network can be reached, if at all; an unset value reads as NotReachable, which is
 * zero.
 */
namespace Ostrel.Hosting;

public enum Reachability
{
    NotReachable,
    CarrierNetwork,
    LocalNetwork,
}
