/*
 * Spells the texts that a client hands to AppLovinListener. AppLovinPlugin.OnEvent compares them
 * whole and case for case, and passes over a text that matches none of its cases.
 */
namespace Velmora.Plugins.Networks.AppLovin;

/// <summary>The texts by which the network tells what has happened.</summary>
public static class AppLovinEvents
{
    public const string InterstitialLoaded = "LOADEDINTER";
    public const string InterstitialLoadFailed = "LOADINTERFAILED";
    public const string InterstitialClosed = "HIDDENINTER";
    public const string RewardLoaded = "LOADEDREWARDED";
    public const string RewardLoadFailed = "LOADREWARDEDFAILED";
    public const string RewardApproved = "REWARDAPPROVED";
    public const string RewardClosed = "HIDDENREWARDED";
}
