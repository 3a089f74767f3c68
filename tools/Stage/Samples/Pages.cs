/*
 * Builds a board from a template with a scroll view and its dots, then fills the view's sheet with
 * one picture for each page. The template ties the view to its content by name and to the dots by
 * a relative path, so renaming those nodes means changing the attributes too.
 */
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>Pages that are pulled from side to side, with dots.</summary>
public sealed class Pages : Sample
{
    private const string Page = """
        <Image name="Board" sprite="ResCommon/Export/UI/panel" size="630 560">
          <PageScrollView name="View" size="530 380" at="0 40" content="Sheet" pageIndicator="../Dots">
            <add.ClipArea/>
            <node name="Sheet" size="530 380"/>
          </PageScrollView>
          <PageIndicator name="Dots" size="300 60" at="0 -200" dotSize="44"
            defaultState="ResCommon/Export/UI/page-dot-off" selectedState="ResCommon/Export/UI/page-dot-on"/>
        </Image>
        """;

    public override string About => "a list with pages and dots: drag, flick, or tap a dot";

    protected override void OnCreate()
    {
        var board = new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(Page, "Pages").Instantiate(Node);
        string[] pictures = ["gift", "camera", "calendar", "basket", "brush"];
        for (int i = 0; i < pictures.Length; i++)
        {
            var picture = new Scenode(pictures[i], board.Find("View/Sheet")).Add<Image>();
            picture.Sprite = ResourcesManager.Instance.LoadResource<Ostrel.Drawing.Sprite>($"Match3Submodule/Export/Texture/public/{pictures[i]}");
            picture.Rect.Size = new(240);
            // The step of 530 equals the width of the view in the template, so picture 2 sits at
            // 1060, exactly two pages along. Change both together.
            picture.Rect.AnchoredPosition = new(i * 530, 0);
        }
    }
}
