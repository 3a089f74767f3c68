using Ostrel.Scenes;
using Velmora.AppShell.Widgets;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using VornixSDK.Network.API.Protocol;
using static VornixSDK.Network.API.Protocol.UserComplainMessage.Types;

namespace Velmora.Social.Support;

/// <summary>The player's messages at the right and the answers at the left, in the server's order. It begins at its end.</summary>
public sealed class Conversation(Scenode place)
{
    private const float ScrollTime = .4f;

    private readonly Scenode mine = ResourcesManager.Instance.LoadResource<Scenode>(PopWindow.Prefab_Item_Prefix + "ContactUsItem")!;
    private readonly Scenode others = ResourcesManager.Instance.LoadResource<Scenode>(PopWindow.Prefab_Item_Prefix + "ContactUsItem2")!;
    private readonly RowList view = place.Get<RowList>("ScrollView");
    private readonly Scenode listener = place.Find("Listener");
    private readonly List<Line> lines = [];

    public int Count => lines.Count;

    /// <summary>Shows the whole conversation. What was there already stays where it is, and the list moves on to what is new.</summary>
    public void Show(IEnumerable<UserComplainMessage> messages)
    {
        int before = lines.Count;
        lines.Clear();
        foreach (var message in messages)
        {
            TryAdd(message);
        }

        listener.SetActive(lines.Count == 0);
        if (before == 0)
        {
            view.Show(lines.Count, index => lines[index].IsMine ? mine : others, Fill);
            view.ScrollTo(Math.Max(lines.Count - 1, 0));
        }
        else
        {
            ShowEnd(isNew: lines.Count > before);
        }
    }

    public void Add(UserComplainMessage message)
    {
        if (lines.Count == 0)
        {
            Show([message]);
        }
        else
        {
            ShowEnd(TryAdd(message));
        }
    }

    /// <summary>Kinds that a later server may know are left out.</summary>
    private bool TryAdd(UserComplainMessage message)
    {
        if (message.MessageType is not (MessageType.Complain or MessageType.Reply))
        {
            return false;
        }

        lines.Add(new Line(
            message.MessageType == MessageType.Complain, message.Message, ContactUsModel.GetDateByTimeStamp((long)message.CreatedAt)));
        return true;
    }

    private void ShowEnd(bool isNew)
    {
        view.Refresh(lines.Count);
        if (isNew)
        {
            view.ScrollTo(lines.Count - 1, ScrollTime);
        }
    }

    private void Fill(Scenode row, int index) => row.Get<ContactUsCell>().SetData(lines[index].Text, lines[index].Date);

    private readonly record struct Line(bool IsMine, string Text, string Date);
}
