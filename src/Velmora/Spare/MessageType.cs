/*
 * Says what a MessageBase reports; None is 0 and thus the value of an unset field.
 */
namespace Velmora.Spare;

public enum MessageType
{
    None,
    LoginOver,
    LogoutOver,
    RefreshUserInfoOver,
    ChangePermissionOver,
    PayOver,
    RestoreOver,
    ConsumeOver,
    GetUnfinishedOver,
    GetProductListOver,
    AdsLoaded,
    AdsWatched,
    AdsPlayFinished,
    AdsAvailabilityChanged,
    NetworkStatusChanged,
}
