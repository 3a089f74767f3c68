using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Toasts;

/// <summary>A message that a template holds ready. It fades in, stays for a moment, fades out and hides itself; a new one begins anew.</summary>
public sealed class MessageView : StageletBehaviour, IUiElement
{
    public const float TimeIn = .2f;

    private const float LeastTimeToRead = 1.5f;
    private const float TimeToReadLetter = .055f;
    private const float TimeOut = .3f;

    public Label StrText { get; set; } = null!;

    public void Show(string str)
    {
        Node.SetActive(true);
        StrText.Text = str;
        var group = Node.GetOrAdd<UiGroup>();
        group.Opacity = 0;
        float time = MathF.Max(str.Length * TimeToReadLetter, LeastTimeToRead);
        group.FadeTo(1, TimeIn).Then(() => group.FadeTo(0, TimeOut).After(time).Then(Hide));
    }

    public void Hide() => Node.SetActive(false);
}
