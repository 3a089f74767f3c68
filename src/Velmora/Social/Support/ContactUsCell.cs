using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Social.Support;

/// <summary>A message in its bubble, which is as high as the text, and the time below it.</summary>
public sealed class ContactUsCell : StageletBehaviour, IUiElement
{
    /// <summary>What the bubble has above and below its text.</summary>
    private const float Padding = 38;

    /// <summary>What the time takes below the bubble.</summary>
    private const float TimeHeight = 46;

    private Label text = null!;
    private Label time = null!;
    private Scenode bubble = null!;

    public void SetData(string message, string date)
    {
        text.Text = message;
        time.Text = date;
        float height = text.Rect.Height + Padding;
        bubble.Rect.Size = bubble.Rect.Size with { Y = height };
        Rect.Size = Rect.Size with { Y = height + TimeHeight };
    }

    protected override void OnCreate()
    {
        bubble = Node.Find("Text_bg");
        text = bubble.Get<Label>("Text");
        time = text.Node.Get<Label>("Time");
    }
}
