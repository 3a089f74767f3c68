using Ostrel.Preferences;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Windows;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Net.Purchases;
using Velmora.Tests.ClientCore.Storage;
using Velmora.Tests.Net;

namespace Velmora.Tests.Economy;

/// <summary>A game that sells, and that can be killed at each step of a purchase: it begins anew with what the disk held in that moment.</summary>
internal sealed class KillableShop : IDisposable
{
    /// <summary>The goods are on the disk, and the note about them is not.</summary>
    public const string HalfSaved = "half saved";

    private const string StoreFile = "TestStore.json";

    private readonly OnlineGame online = new(hasServices: true);
    private readonly Dictionary<string, byte[]> disk = [];
    private readonly Dictionary<string, byte[]> notes = [];
    private string killAt = "";
    private volatile bool isKilled;

    public KillableShop()
    {
        online.Server.Watch = (request, isAnswered) => Pass(request + (isAnswered ? " answered" : ""));
        Open();
        online.LogIn();
        PreferenceStore.Save();
    }

    public static int Coins => MUserInfoManager.Instance.GetCoins();

    public OnlineGame Online => online;

    /// <summary>What the player answers to the store; null lets the question stand.</summary>
    public DialogAnswer? Answer { get; set; } = DialogAnswer.Ok;

    /// <summary>The steps that were passed.</summary>
    public List<string> Steps { get; } = [];

    public List<(bool Success, PurchaseFailureReason Reason)> Results { get; } = [];

    private string Folder => online.Game.Host.DataFolder;

    public void Buy(string product)
    {
        PurchaseProcess.PurchaseProduct(product, (success, id, bought, reason) =>
        {
            Results.Add((success, reason));
            PurchaseProcess.OnPurchased(success, id, bought, reason);
        });
        online.Game.Run(.5);
    }

    /// <returns>Whether the purchase has come to that step.</returns>
    public bool BuyAndKill(string product, string step)
    {
        killAt = step;
        Buy(product);
        killAt = "";
        if (!isKilled)
        {
            return false;
        }

        online.Restart(RestoreDisk);
        online.Server.HasNetwork = true;
        isKilled = false;
        Open();
        return true;
    }

    public void Restart()
    {
        online.Restart();
        Open();
    }

    /// <summary>What the home screen does each time it opens.</summary>
    public void ComeHome()
    {
        PurchaseProcess.RequestUnfulfilledPaymentsAndTryVerify("");
        online.Game.Run(.5);
    }

    public void Dispose() => online.Dispose();

    private void Open()
    {
        PurchaseProcess.Init(new WatchedStore(new TestStore(product => Answer is { } answer ? Showing.Over(answer) : TestStoreDialog.Ask(product)), Pass));
        var give = IAPManager.Instance.Delivering;
        IAPManager.Instance.Delivering = purchase =>
        {
            Pass("giving");
            give(purchase);
            Pass("given");
        };
        online.Game.Run(.1);
    }

    /// <summary>From the moment of its death nothing that the game does has an effect.</summary>
    private void Pass(string step)
    {
        Steps.Add(step);
        if (step == "giving")
        {
            Copy("unfulfilled*", notes);
        }

        if (step == "given" && killAt == HalfSaved)
        {
            online.Server.HasNetwork = false;
        }

        if (!isKilled && step == (killAt == HalfSaved ? "confirming" : killAt))
        {
            isKilled = true;
            online.Server.HasNetwork = false;
            Copy("*", disk);
            foreach (var (path, content) in killAt == HalfSaved ? notes : [])
            {
                disk[path] = content;
            }
        }
    }

    private void Copy(string names, Dictionary<string, byte[]> copy)
    {
        copy.Clear();
        foreach (string path in Directory.GetFiles(Path.Combine(Folder, "Preferences"), names).Append(Path.Combine(Folder, StoreFile)))
        {
            if (File.Exists(path) && !path.EndsWith(".new", StringComparison.Ordinal))
            {
                copy[path] = HeldFile.Read(path);
            }
        }
    }

    private void RestoreDisk()
    {
        Directory.Delete(Path.Combine(Folder, "Preferences"), recursive: true);
        Directory.CreateDirectory(Path.Combine(Folder, "Preferences"));
        File.Delete(Path.Combine(Folder, StoreFile));
        foreach (var (path, content) in disk)
        {
            File.WriteAllBytes(path, content);
        }
    }
}
