/*
 * Opens windows filled with invented data, each state under a name. Open looks the name up in
 * States and runs its action, which either shows a conversation through ShowTalk, prepares a
 * player through ShowPlayer or opens a panel directly. Names gives the keys of the same table,
 * also for the error about an unknown name, so a new entry there can be opened and is listed at
 * once.
 */
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Net.Account;
using Velmora.Social.Options;
using Velmora.Social.SavedGames;
using Velmora.Social.Support;
using VornixSDK.Network.API.Protocol;
using static VornixSDK.Network.API.Protocol.UserComplainMessage.Types;

namespace Stage;

/// <summary>Opens the windows of settings, support and friends in states that take a server.</summary>
internal static class SocialStates
{
    /// <summary>
    /// The time of the first message, from which ShowTalk counts the others.
    /// </summary>
    private const ulong Evening = 1_798_048_800_000;

    /// <summary>
    /// The fifth entry mixes Cyrillic, Chinese and Arabic, so one message has to show text running
    /// in both directions.
    /// </summary>
    private static readonly (bool IsMine, string Text)[] Talk =
    [
        (true, "Hello! My sofa has vanished from the living room."),
        (false, "Hi there! Thank you for telling us. Please restart the game, the sofa will be back."),
        (true, "It is back, thank you!"),
        (false, "Lovely! Enjoy your room and have a nice evening."),
        (true, "Ещё вопрос: 沙发可以换颜色吗? هل يمكنني تغيير اللون؟"),
        (false, "Yes. Tap the sofa and pick another style; the colour comes with it."),
    ];

    private static readonly Dictionary<string, Action> States = new()
    {
        ["chat"] = static () => ShowTalk(Talk.Length),
        ["chat-long"] = static () => ShowTalk(2000),
        ["settings"] = static () => ShowPlayer(PopName.GameSettingPanel),
        ["damaged-game"] = static () => LoginOtherDevicePanelController.Open(),
        ["pause"] = static () => ShowPlayer(PopName.GameSettingViewPanel),
    };

    public static IEnumerable<string> Names => States.Keys;

    public static void Open(string name)
    {
        if (!States.TryGetValue(name, out var open))
        {
            throw new FileNotFoundException($"There is no state '{name}'. There are {string.Join(", ", Names)}.");
        }

        open();
    }

    private static void ShowTalk(int count)
    {
        PopWindowBuilder.Pop(PopName.GameContactUsPanel);
        // The window has to be popped first, as its controller is then looked up among the open
        // ones.
        var place = UIManager.Instance.GetOpenedWindow<GameContactUsPanelController>()!.Node.Find("ContactUS/MidImage");
        // The remainder repeats the talk for any count: message 6 has the text and side of message
        // 0 again, but a time 3_600_000 later.
        new Conversation(place).Show(Enumerable.Range(0, count).Select(static i => new UserComplainMessage
        {
            Message = Talk[i % Talk.Length].Text,
            MessageType = Talk[i % Talk.Length].IsMine ? MessageType.Complain : MessageType.Reply,
            CreatedAt = Evening + (ulong)i * 600_000,
        }));
    }

    /// <summary>Somebody who is connected and has an answer to read.</summary>
    private static void ShowPlayer(PopName window)
    {
        var common = StorageManager.Instance.GetStorage<StorageCommon>();
        (common.PlayerId, common.FacebookId) = (10_482_633, "1");
        // Runs after the ids are stored, so that they are in place when the account manager
        // starts.
        AccountManager.Instance.Init();
        PopWindowBuilder.Pop(window);
        GameSettingPanelController.RedPointStatus.Call(true);
    }
}
