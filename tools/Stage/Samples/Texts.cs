/*
 * Shows a page of text and picture extras, most of it described by the template. OnCreate adds
 * what the template leaves open: the text with its links and pictures, and the points of the three
 * lines. It finds these nodes by name, so the names in the template and in the code must agree.
 */
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Widgets;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>What templates can add to texts and pictures: links, small pictures between words, lines, other colours.</summary>
public sealed class Texts : Sample
{
    /// <summary>
    /// The lines have size 0 and are placed by their centre, so their points count from there.
    /// Their centres are 100 apart, which leaves room for a zigzag of 30 up and down. The first
    /// tile has no HSVSprite and shows the plain colours beside the two changed ones.
    /// </summary>
    private const string Page = """
        <Image name="Page" sprite="ResCommon/Export/UI/panel" size="630 900">
          <Label style="heading" text="Texts and lines" corner="50 40" size="530 50"/>
          <Label name="Text" style="sentence" corner="50 100" size="530 240">
            <add.LinkImageText/>
          </Label>
          <Line name="Thread" centre="315 430" size="0" colour="#3FA80A" thickness="22" smooth="12" type="Thread"/>
          <Line name="Chain" centre="315 530" size="0" colour="#D3184F" thickness="14" type="Chain"/>
          <Line name="Brick" centre="315 630" size="0" colour="#2A7FFF" thickness="22" type="Brick"/>
          <Label name="Gradient" textSize="56" text="Velmora" centre="200 760" size="300 90">
            <add.UIGradient startColor="#FFB03A" endColor="#D3184F"/>
          </Label>
          <node name="Tiles" centre="450 760" size="0">
            <SpriteVisual sprite="Match3Submodule/Export/Texture/board/tile-red" at="-70 0" scale="50"/>
            <SpriteVisual sprite="Match3Submodule/Export/Texture/board/tile-red" at="0 0" scale="50"><add.HSVSprite hue="0.35"/></SpriteVisual>
            <SpriteVisual sprite="Match3Submodule/Export/Texture/board/tile-red" at="70 0" scale="50"><add.HSVSprite hue="0.7" saturation="0.6" value="1.2"/></SpriteVisual>
          </node>
        </Image>
        """;

    public override string About => "a text with links and pictures, lines of three kinds, colours that run and turn";

    protected override void OnCreate()
    {
        var page = new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(Page, "Texts").Instantiate(Node);
        const string pictures = "Match3Submodule/Export/Texture/public/";
        // This markup is meant for the label to which the template adds LinkImageText. A quad
        // names its picture by the full resource path, built here from the common folder and the
        // short name.
        page.Get<Label>("Text").Text =
            $"Win <quad name={pictures}coin size=48 width=1 /> in levels and <quad name={pictures}brush size=48 width=1 /> your house. "
            + "What is new stands <a href=https://www.example.com/news>on the page of the game and its makers</a>, the rules <a href=https://www.example.com/rules>here</a>.";
        foreach (string name in (string[])["Thread", "Chain", "Brick"])
        {
            for (int i = 0; i < 6; i++)
            {
                // Six points from x = -250 to 250, with y in turn at -30 and 30, give a zigzag
                // whose corners show how each type of line bends.
                page.Get<Line>(name).AddPoint(new(-250 + i * 100, i % 2 == 0 ? -30 : 30));
            }
        }
    }
}
