/*
 * Tries a RowList with thousands of rows whose heights depend on their texts. OnCreate makes two
 * row templates from one text and hands the list a count, a choice of template by index, and Fill,
 * which writes a row and sets its height. Two buttons jump to the first row or append one.
 */
using System.Globalization;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Widgets;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>A conversation of five thousand messages.</summary>
public sealed class LongList : Sample
{
    private const string Page = """
        <Image name="Page" sprite="ResCommon/Export/UI/panel" anchor="0.5 0 0.5 1" size="702 -48">
          <Image name="Field" sprite="ResCommon/Export/UI/panel-inset" margin="36 40 36 170" isTarget="false">
            <RowList name="List" margin="10" topOffset="16" bottomOffset="16" spacing="18"/>
          </Image>
          <include name="First" template="ResCommon/Export/UI/Parts/ButtonBlue" anchor="bottom" at="-160 102" size="300 88"><with path="Text" text="To the first"/></include>
          <include name="More" template="ResCommon/Export/UI/Parts/ButtonGreenSmall" anchor="bottom" at="160 102" size="300 88"><with path="Text" text="One more"/></include>
        </Image>
        """;

    /// <summary>
    /// Filled by string.Format: {0} is the box's sprite, {1} the side it keeps to, {2} the label's
    /// style. Any other brace in this text would have to be doubled.
    /// </summary>
    private const string Message = """
        <node name="Message" anchor="0 1 1 1" size="0 100">
          <Image name="Box" sprite="ResCommon/Export/UI/{0}" anchor="top {1}" pivot="top {1}" size="450 100" isTarget="false">
            <Label name="Text" style="{2}" align="Left" wraps="true" textSize="26" anchor="top" pivot="0.5 1" at="0 -14" size="400 40" growsWithText="true"/>
          </Image>
        </node>
        """;

    private static readonly string[] Sentences =
        ["Hello!", "My sofa has vanished from the living room.", "Thank you for telling us. Please restart the game, the sofa will be back.", "It is back, thank you!"];

    private int count = 5000;

    public override string About => "five thousand rows of different heights: drag, fling, turn the wheel";

    protected override void OnCreate()
    {
        var page = Read(Page).Instantiate(Node);
        var list = page.Get<RowList>("Field/List");
        var mine = Read(string.Format(CultureInfo.InvariantCulture, Message, "button-blue", "right", "on-blue"));
        var theirs = Read(string.Format(CultureInfo.InvariantCulture, Message, "input-field", "left", "sentence"));
        // Even indices stand on the right as the player's own messages, odd ones on the left.
        list.Show(count, i => i % 2 == 0 ? mine : theirs, Fill);
        list.ScrollTo(count - 1);
        page.Get<Button>("First").Clicked.Add(() => list.ScrollTo(0));
        page.Get<Button>("More").Clicked.Add(() =>
        {
            // The list must know of the new row before it can scroll there: the first click makes
            // the count 5001 and scrolls to index 5000.
            list.Refresh(++count);
            list.ScrollTo(count - 1, .4f);
        });
    }

    private static Scenode Read(string template) => new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(template, nameof(LongList));

    private static void Fill(Scenode row, int index)
    {
        var text = row.Get<Label>("Box/Text");
        // Steps of 7 through four sentences give 0, 3, 2, 1 and again 0, so all of them occur and
        // neighbours differ in height.
        text.Text = $"{index + 1}. {Sentences[index * 7 % Sentences.Length]}";
        // Read after the text is set, since the label grows with it. The 40 are 14 above the label
        // and 26 below: a label 60 high makes a row of 100.
        row.Rect.Size = row.Rect.Size with { Y = text.Rect.Height + 40 };
        row.Find("Box").Rect.Size = new(450, row.Rect.Height);
    }
}
