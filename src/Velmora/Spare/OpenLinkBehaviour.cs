using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Leaving;

namespace Velmora.Spare;

/// <summary>Lets the button beside it open a web page.</summary>
public sealed class OpenLinkBehaviour : StageletBehaviour, IUiElement
{
    public string Url { get; set; } = "";

    protected override void OnStart() => Node.Get<Button>().Clicked.Add(() => WebPage.Open(Url));
}
