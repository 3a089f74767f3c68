/*
 * Disturbs the running game once per call: Interrupt takes one kind of disturbance and carries it
 * out through the player, the game's clock, the letters file, the store, the server or the window.
 * It only sets things off; what follows from them shows while the evening's other methods let time
 * pass and check for faults. Letters and sales are kept for the whole evening, because the letters
 * file is written whole each time and HasAllPurchases compares the sales with the player's storage
 * at the end.
 */
using System.Text.Json;
using Ostrel.Hosting;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Letters;
using Velmora.Net.Purchases;
using Velmora.Tests.ClientCore.Storage;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Interruptions;

/// <content>What comes meanwhile.</content>
internal sealed partial class RestlessEvening
{
    private const string CoinPack = "velmora.coins1";

    private static readonly Interruption[] Interruptions = Enum.GetValues<Interruption>();

    private readonly Dictionary<string, object> letters = [];

    /// <summary>What the store has delivered and the game has taken over; all else the store would deliver again.</summary>
    private readonly List<string> sold = [];
    private int deliveries;

    /// <summary>
    /// Also true when nothing was sold. The storage is read anew each time, since a restart or a
    /// replaced profile can change what it holds.
    /// </summary>
    private bool HasAllPurchases => sold.TrueForAll(StorageManager.Instance.GetStorage<StorageCommon>().DeliveredPurchases.Contains);

    private void Interrupt(Interruption interruption)
    {
        Tell($"{interruption}");
        var clock = game.Host.Clock;
        switch (interruption)
        {
            case Interruption.BackKeyTwice:
                player.Press(Key.Escape);
                Wait(random.NextDouble() * .7);
                player.Press(Key.Escape);
                break;
            case Interruption.DoubleClick:
                // The target is chosen once, so the second click goes to the same one 0 to 0.15
                // seconds later, whatever the first has opened or closed.
                var target = player.ChooseTarget();
                player.Click(target);
                Wait(random.Next(4) * .05);
                player.Click(target);
                break;
            case Interruption.EndOfEvent:
                // The pass ends on Saturday, and the streak on Monday.
                var now = clock.UtcNow.AddHours(-8);
                // Counted on a clock eight hours behind UTC. Wednesday gives 6 - 3 = 3 days to
                // Saturday; Saturday gives (8 - 6) % 7 = 2 and Sunday 8 % 7 = 1, both to Monday.
                int days = now.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday ? (8 - (int)now.DayOfWeek) % 7 : 6 - (int)now.DayOfWeek;
                clock.UtcNow = now.Date.AddDays(days).AddHours(8).AddSeconds(-1);
                break;
            case Interruption.Midnight:
                clock.UtcNow = clock.UtcNow.Date.AddDays(1).AddSeconds(-1);
                break;
            case Interruption.Letter:
                string name = $"letter-{letters.Count}";
                letters.Add(name, new { title = name, message = "Hello!", popsUp = random.Next(2) == 0, rewards = new Dictionary<string, int> { ["coin"] = 10 } });
                // Overwrites the file, so the earlier letters have to go in again with the new
                // one.
                System.IO.File.WriteAllText(Path.Combine(game.Host.DataFolder, "Server", "letters.json"), JsonSerializer.Serialize(new { toEverybody = letters, toOne = new { } }));
                MailModel.Instance.RequestMailList(isUrgent: true);
                break;
            case Interruption.LatePurchase:
                if (IAPManager.Instance.TryGetProduct(CoinPack) is { } product)
                {
                    string sale = $"TEST.{deliveries++}";
                    var answer = IAPManager.Instance.ProcessPurchase(product with { TransactionId = sale, Receipt = JsonSerializer.Serialize(new { Product = CoinPack, Transaction = sale }) });
                    // After any other answer nobody waits for this sale. Its number is used up all
                    // the same, so no two sales share one.
                    if (answer == PurchaseProcessing.Complete)
                    {
                        sold.Add(sale);
                    }
                }

                break;
            case Interruption.OtherMachine:
                var storage = StorageManager.Instance;
                // Repeats the last login straight at the server, as a second machine would. Before
                // the first login nothing happens.
                if (server.Requests.OfType<CLogin>().LastOrDefault() is { } login)
                {
                    server.Call<SLogin>(login);
                    if (random.Next(3) == 0)
                    {
                        Tell("  and goes on there");
                        // One above the higher of both versions, so that the other game is the
                        // newer one: 7 here and 5 acknowledged give 8.
                        storage.OnServerProfileConfict(
                            new Profile { Json = Saves.PlayElsewhere(), Version = Math.Max(storage.LocalVersion, storage.RemoteVersionAck) + 1 }, callback: null);
                    }
                }

                break;
            case Interruption.ForgottenLogins:
                server.Forget(onlyLogins: true);
                break;
            case Interruption.ChangeOfMind:
                var settings = ConfigurationController.Instance;
                settings.TestFacebook = settings.TestFacebook == default ? TestServiceMood.Cancelled : default;
                break;
            case Interruption.Sleep:
                clock.Advance(TimeSpan.FromHours(2));
                break;
            case Interruption.OtherShape:
                (game.Host.Window.Width, game.Host.Window.Height) = (random.Next(375, 1600), random.Next(500, 1334));
                break;
        }
    }
}
