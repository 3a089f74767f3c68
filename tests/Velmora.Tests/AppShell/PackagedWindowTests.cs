/*
 * Checks that the most necessary windows open and can be left with only the packaged bundles at
 * hand. The test copies these into an empty folder, starts a game on it, opens one window and
 * closes it with the back key.
 */
using Ostrel.Hosting;
using Ostrel.Resources;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Windows;

namespace Velmora.Tests.AppShell;

public sealed class PackagedWindowTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("packaged-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>All bundles are gone; only what lies beside the program is left.</summary>
    [Theory]
    [InlineData(PopName.CommonDialogPanel, true)]
    [InlineData(PopName.GameLoadRetryPanel, true)]
    [InlineData(PopName.GameUpgradePanel, true)]
    [InlineData(PopName.GameNoWifiTipPanel, false)]
    [InlineData(PopName.GameExitGamePanel, false)]
    public void WhatHasToBeSaidCanBeSaidWithoutAnyBundle(PopName popup, bool hasData)
    {
        string packaged = Path.Combine(ContentLocation.Find(), PackagedResources.Folder);
        // Takes the bundles inside the packaged folder and the one next to it that bears the
        // folder's name. Their relative paths are kept, so the game finds them in the same places.
        foreach (string file in Directory.EnumerateFiles(packaged, "*.ab", SearchOption.AllDirectories).Append(packaged + ".ab"))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(ContentLocation.Find(), file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        // Disposed at the end of the method, and so before Dispose deletes the folder it reads
        // from.
        using var game = new WindowGame(folder);
        var question = PopWindowBuilder.Pop(popup, hasData ? new CommonPanelData { title = "Alert!" } : null);
        game.Game.Run(.3);
        Assert.Equal($"{popup}", WindowGame.Shown);
        game.Press(Key.Escape);
        Assert.True(question.IsOver);
        Assert.All(game.Game.Host.Errors, static error => Assert.Contains("TableSound", error)); // It is silent, too.
    }
}
