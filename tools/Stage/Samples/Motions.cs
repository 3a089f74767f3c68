/*
 * Lays out twelve gift pictures in three columns and four rows, each an instance of one template
 * whose RandomTransform varies its turn and size. OnCreate does the whole set-up, and from then on
 * the click handlers do the work. They share one PositionFollower on the star, so a click replaces
 * the picture it refers to with the one just tapped.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.SceneHelpers;

namespace Stage.Samples;

/// <summary>Pictures that are no copies of each other, answer a touch, and lead another one about.</summary>
public sealed class Motions : Sample
{
    private const string Picture = """
        <Button name="Button" sound="" size="150">
          <Image name="Picture" size="150"><add.RandomTransform rotationZ="(0,24)" scale="(0.8,1.15)"/><add.BtnEffect/></Image>
        </Button>
        """;

    private static readonly string[] States = ["Tap", "Select", "Confirm"];

    public override string About => "pictures of different turn and size: taps answer, select and confirm by turns; the star follows the last one";

    protected override void OnCreate()
    {
        var template = new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(Picture, nameof(Motions));
        var star = new Scenode("Star", Node).Add<Image>();
        star.Sprite = ResourcesManager.Instance.LoadResource<Sprite>("ResCommon/Export/UI/star-full");
        star.Rect.Size = new(70);
        var follower = star.Node.Add<PositionFollower>();
        for (int i = 0; i < 12; i++)
        {
            var button = template.Instantiate(Node);
            var picture = button.Find("Picture");
            picture.Get<Image>().Sprite = ResourcesManager.Instance.LoadResource<Sprite>("Match3Submodule/Export/Texture/public/gift");
            // Integer division makes i / 3 the row: i = 7 gives column offset 0 and row 2, so the
            // place is (0, -105).
            var place = new Vector2((i % 3 - 1) * 210, (1.5f - i / 3) * 210);
            button.Rect.AnchoredPosition = place;
            string state = States[i % 3];
            button.Get<Button>().Clicked.Add(() =>
            {
                follower.reference = picture;
                picture.Get<BtnEffect>().SetItemAnim(state);
                // The target is counted from the stored place, not from where the button is now,
                // so quick taps cannot add up and carry it away.
                button.Rect.SlideTo(place + new Vector2(0, 60), 1, Eases.ThereAndBack);
            });
        }

        star.Node.Lift = 1;
    }
}
