/*
 * Hands DeepLinkPlugin a link among other arguments and checks the event that it raises and the
 * query that it stores.
 */
using Ostrel.Preferences;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.Plugins.Links;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Plugins;

public sealed class DeepLinkTests
{
    [Theory]
    [InlineData("velmora://b?route=invite&title=Hello&content=Come&invitor=7", "invite Hello Come 7")]
    [InlineData("VELMORA://b?invitor=7", "   7")]
    [InlineData("velmora://b", null)]
    [InlineData("velmora://b?", null)]
    [InlineData("https://b?route=invite", null)]
    public void WhatALinkSaysIsToldAndRemembered(string link, string? told)
    {
        using var game = new WindowGame();
        string? heard = null;
        // Missing fields print as nothing, so "?invitor=7" alone gives three blanks and 7. Without
        // an event heard stays null.
        EventManager.Instance.Subscribe<DeepLinkEvent>(one => heard = $"{one.route} {one.title} {one.content} {one.rawData!["invitor"]}");
        DeepLinkPlugin.Instance.Arguments = ["--other", link];
        DeepLinkPlugin.Instance.Init();
        Assert.Equal(told, heard);
        // The question mark is stored, too.
        Assert.Equal(told == null ? "" : link[link.IndexOf('?')..], PreferenceStore.GetText("DeepLinkRawQueryString"));
    }
}
