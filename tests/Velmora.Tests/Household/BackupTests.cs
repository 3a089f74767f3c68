using Velmora.Social.Facebook;
using VornixSDK.Network.API.Protocol;
using File = System.IO.File;

namespace Velmora.Tests.Household;

/// <summary>The player brings the game's folder back from a backup. His newer game is still online.</summary>
public sealed class BackupTests : IDisposable
{
    private const string Home = "UIChapterSelect";
    private const string Question = "ProfileSelectPanel";

    private readonly Machine desk = new();
    private readonly string backup = Directory.CreateTempSubdirectory("velmora-").FullName;

    private string Folder => Path.Combine(desk.Game.Host.DataFolder, "Preferences");

    public void Dispose()
    {
        desk.Dispose();
        Directory.Delete(backup, recursive: true);
    }

    /// <summary>However much he plays in it offline, neither game is lost without a question; and without that there is none.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(30)]
    public void NeitherGameIsLostWithoutAQuestion(int wins)
    {
        desk.Play();
        Win(3);
        int old = desk.Coins;
        Quit();
        Copy(Folder, backup);
        desk.Play();
        desk.Coins = 10_000;
        Win(10);
        Quit();

        Directory.Delete(Folder, recursive: true);
        Copy(backup, Folder);
        desk.Line.HasNetwork = false;
        desk.Play();
        Win(wins);
        Quit();
        desk.Line.HasNetwork = true;
        desk.Play();
        if (wins > 0)
        {
            Assert.EndsWith(Question, desk.Shown, StringComparison.Ordinal);
            desk.Click(Question, "BgImage1/GreenImage");
            desk.Run(3);
        }

        int coins = wins > 0 ? old + wins : 10_010;
        Assert.Equal((Home, coins), (desk.Shown, desk.Coins));

        // What is decided stays so, here and on a machine that has nothing but the server's copy.
        Win(1);
        Quit();
        Directory.Delete(Folder, recursive: true);
        desk.Play();
        Assert.Equal((Home, coins + 1), (desk.Shown, desk.Coins));
    }

    /// <summary>A purchase has gone along into the newer game. That hides nothing of it when he connects an account that has a game of its own.</summary>
    [Fact]
    public void NorIsTheNewerGameLostToAnAccount()
    {
        using var sofa = new Machine(desk);
        sofa.Connect();
        sofa.Coins = 100;
        sofa.Close();
        desk.Play();
        Win(1);
        Quit();
        Copy(Folder, backup);
        desk.Play();
        desk.Coins = 10_000;
        Quit();

        Directory.Delete(Folder, recursive: true);
        Copy(backup, Folder);
        desk.Line.Answer<CGetProfile, SGetProfile>(static _ => (ErrorCode.HttpError, new SGetProfile()));
        desk.Play();
        desk.Buy("velmora.coins1");
        Quit();
        desk.Line.Answer<CGetProfile, SGetProfile>(null);
        desk.Play();
        desk.Click(Question, "BgImage0/GreenImage");
        desk.Run(3);
        Assert.Equal((Home, 10_500), (desk.Shown, desk.Coins));
        desk.Do(static () => FBBtnController.Instance.clickFacebookLogin("settings"));
        desk.Run(3);
        Assert.Equal(($"{Home} {Question}", 10_500), (desk.Shown, desk.Coins));
    }

    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(from))
        {
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
        }
    }

    /// <summary>Closes the game until nothing of it holds a file.</summary>
    private void Quit()
    {
        desk.Close();
        desk.Do(desk.Game.Game.Dispose);
    }

    private void Win(int times)
    {
        for (; times > 0; times--)
        {
            desk.Coins++;
            desk.Run(1.1);
        }
    }
}
