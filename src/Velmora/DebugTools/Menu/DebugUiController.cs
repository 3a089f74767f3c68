using System.Numerics;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.DebugTools.Commands;

namespace Velmora.DebugTools.Menu;

/// <summary>The menu: two fields to write into, and a button for each command.</summary>
public sealed class DebugUiController : StageletBehaviour, IUiElement, IEveryFrame
{
    private const float LeastCellWidth = 340;

    private Grid content = null!;
    private Label inputText1 = null!;
    private Label inputText2 = null!;

    /// <summary>What the buttons are copies of.</summary>
    public Scenode CellUi { get; set; } = null!;

    /// <summary>Asks anew which commands there are: that depends on what is open.</summary>
    public void ReloadUi()
    {
        content.Node.DestroyChildren(atOnce: true);
        foreach (var command in DebugModel.GetCfg())
        {
            CellUi.Instantiate(content.Node).Get<DebugCellUiController>().SetData(this, command);
        }

        Fit();
    }

    public void EveryFrame()
    {
        if (content.Rect.Size.X != content.Node.Parent!.Rect.Size.X)
        {
            Fit();
        }
    }

    internal void Run(DebugCfg command) => command.ClickCallBack(inputText1.Text, inputText2.Text);

    protected override void OnCreate()
    {
        content = Node.Get<Grid>("MidImage/Scroll View/Viewport/Content");
        inputText1 = Node.Get<Label>("Scenode/InputField1/Text");
        inputText2 = Node.Get<Label>("Scenode/InputField2/Text");
        Node.Get<Button>("Title/close").Clicked.Add(static () => DebugButtonController.Instance.CloseUI());
    }

    /// <summary>As many columns as the window has room for, and no gap beside them.</summary>
    private void Fit()
    {
        float width = content.Node.Parent!.Rect.Size.X, gap = content.Spacing.X;
        int columns = Math.Max((int)((width + gap) / (LeastCellWidth + gap)), 1);
        var cell = content.CellSize with { X = MathF.Floor((width - (columns - 1) * gap) / columns) };
        content.CellSize = cell;
        content.Rect.Size = new Vector2(width, content.Rect.Size.Y);
        foreach (var child in content.Node.Children)
        {
            child.Rect.Size = cell;
        }

        content.Arrange();
    }
}
