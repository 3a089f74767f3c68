/*
 * Setting the text fills the label, sizes the sheet to its lines and places a fresh copy of the
 * "Line" image for each.
 */
using System.Numerics;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;

namespace Velmora.Economy.Letters;

/// <summary>The sheet of a letter: rules run under the lines of its text. What is too long for it can be scrolled.</summary>
public sealed class RuledPaper : StageletBehaviour, IUiElement
{
    private const int FewestRules = 4;

    private readonly List<Scenode> rules = [];

    public string Text
    {
        set
        {
            var label = Node.Get<Label>("Viewport/Content/Text");
            label.Text = value;
            Rule(label);
        }
    }

    private void Rule(Label label)
    {
        // Only the copies go; the "Line" image stays as the template for the next text.
        rules.ForEach(static rule => rule.Destroy());
        rules.Clear();
        var content = label.Node.Parent!;
        var first = content.Get<Image>("Line");
        // A text of two lines still gets four rules, one of seven gets seven.
        int lines = Math.Max(label.Layout.Lines.Length, FewestRules);
        float height = label.TextSize * label.LineDistance;
        content.Rect.Size = content.Rect.Size with { Y = height * lines };
        for (int i = 1; i <= lines; i++)
        {
            var rule = first.Node.Instantiate(content);
            rule.SetActive(true);
            rule.Rect.AnchoredPosition = new Vector2(0, -i * height + first.Rect.Height);
            rules.Add(rule);
        }
    }
}
