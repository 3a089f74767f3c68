/*
 * Builds one page from the markup in Page and adds in code what the markup leaves out. OnCreate
 * instantiates the page under the sample's node, disables one button, fills the list with rows and
 * lets the Play button switch the mask. Markup and code are tied by names alone: List/View/Sheet,
 * Mask, Play and Closed are looked up as they are written in Page, so a name changed there has to
 * change in OnCreate too.
 */
using System.Numerics;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>One of each widget.</summary>
public sealed class Widgets : Sample
{
    /// <summary>
    /// Names tie the elements together here as well: textLabel, placeholder, bar, handle and
    /// content each give the name of a child. Angle brackets inside a text are escaped, since the
    /// text is an attribute. The negative margin of HoleImage stretches it far beyond its parent.
    /// </summary>
    private const string Page = """
        <Image name="Page" sprite="ResCommon/Export/UI/panel" anchor="0.5 0 0.5 1" size="702 -48">
          <Label style="heading" text="Widgets" corner="51 40" size="600 50"/>
          <Label name="Text" style="sentence" corner="51 96" size="600 190"
            text="Words in &lt;color=#3FA80A&gt;green&lt;/color&gt; and &lt;color=#D3184F&gt;pink&lt;/color&gt;, broken into lines of even length, however long the sentence gets."/>

          <Image name="Field" sprite="ResCommon/Export/UI/input-field" corner="51 300" size="600 90" isTarget="false">
            <InputField name="Input" margin="20 12 20 12" textLabel="Text" placeholder="Placeholder" limit="200">
              <add.ClipArea/>
              <Label name="Text" textSize="34" colour="#8A3A0C" align="Left" margin="8 0 8 0"/>
              <Label name="Placeholder" textSize="34" colour="#C9A27C" align="Left" margin="8 0 8 0" text="Write anything"/>
            </InputField>
          </Image>

          <Label style="heading" text="Switch" align="Left" corner="61 412" size="300 72"/>
          <include name="Switch" template="ResCommon/Export/UI/Parts/Switch" corner="507 408"/>

          <Image name="Track" sprite="ResCommon/Export/UI/slider-track" corner="51 506" size="600 48">
            <Slider name="Slider" margin="8" bar="Fill" handle="Knob" value="0.6">
              <Image name="Fill" sprite="ResCommon/Export/UI/slider-fill" margin="0" fillMode="FromLeft"/>
              <Image name="Knob" sprite="ResCommon/Export/UI/slider-knob" size="72"/>
            </Slider>
          </Image>

          <Image name="Clock" sprite="ResCommon/Export/UI/star-full" corner="51 588" size="130" fillMode="Around" fill="0.7"/>
          <include name="Play" template="ResCommon/Export/UI/Parts/ButtonBlue" corner="206 606" size="240 88"><with path="Text" text="Answer"/></include>
          <include name="Closed" template="ResCommon/Export/UI/Parts/ButtonGreen" corner="456 606" size="195 88"><with path="Text" text="Not now"/></include>

          <Image name="List" sprite="ResCommon/Export/UI/panel-inset" margin="51 728 51 60">
            <ScrollView name="View" margin="10" content="Sheet">
              <Column name="Sheet" size="580 100" spacing="0 12" fitsContent="true" padding="0 6 0 6"/>
            </ScrollView>
          </Image>
          <Hole name="Mask" corners="ResCommon/Export/UI/hole-corners" active="false">
            <HoleImage margin="-6000" colour="#1A0E38A6"/>
          </Hole>
        </Image>
        """;

    public override string About => "texts, a field that takes every character, switch, slider, list, mask with a hole";

    protected override void OnCreate()
    {
        // The reader gets the resource manager because the page names its sprites and the included
        // templates by resource path.
        var page = new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(Page, "Widgets").Instantiate(Node);
        page.Get<Button>("Closed").IsInteractable = false;
        var sheet = page.Find("List/View/Sheet");
        for (int i = 1; i <= 20; i++)
        {
            // Rows set a size but no position, as the Column on Sheet stacks them. Twenty rows of
            // 60, 19 gaps of 12 and a padding of 6 at both ends make a sheet 1440 high.
            var row = new Scenode($"Row {i}", sheet).Add<Label>();
            row.Rect.Size = new(560, 60);
            row.TextSize = 34;
            row.Colour = Ostrel.Drawing.Colour.Parse("#8A3A0C");
            row.Text = $"Row {i} of a list that scrolls";
        }

        var mask = page.Find("Mask").Rect;
        page.Get<Button>("Play").Clicked.Add(() =>
        {
            // The markup starts the mask inactive, so the first click shows it and the next one
            // hides it.
            mask.Node.SetActive(!mask.Node.IsActiveSelf);
            // The button's rect is read at each click, so the hole goes where the button is then.
            // Its size of 240 by 88 makes a hole of 264 by 112.
            var play = page.Find("Play").Rect;
            (mask.Position, mask.Size) = (play.Position, play.Size + new Vector2(24));
        });
    }
}
