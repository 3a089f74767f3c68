/*
 * Turns link markup in a label's text into coloured words that can be clicked, and lays images
 * over its quad tags. AfterUpdates watches the label: new text goes through GetOutputText, which
 * notes each link's range of characters in the output, and then Place finds the areas of those
 * ranges and of the pictures. A change of size alone needs only Place. OnClick and the label's
 * touch filter both ask FindLink, which reads these areas, so ranges and areas have to belong to
 * the text that the label shows.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Leaving;
using Velmora.ClientCore.Resources;

namespace Velmora.AppShell.Widgets;

/// <summary>
/// Carries out links and pictures in the text of the label beside it: &lt;a href=ADDRESS&gt;words&lt;/a&gt; and
/// &lt;quad name=PICTURE size=48 width=1 /&gt;, whose width is a share of the size.
/// </summary>
public sealed partial class LinkImageText : StageletBehaviour, IUiElement, IAfterUpdates, IPressHandler, IClickHandler, IHoverHandler
{
    private const string LinkColour = "<color=#3CA74B>";
    private const string LinkEnd = "</color>";

    /// <summary>A line of text is lower than a finger is wide.</summary>
    private static readonly Vector2 Reach = new(10, 16);

    private readonly List<HrefInfo> m_HrefInfos = [];
    private readonly List<Image> m_ImagesPool = [];
    private readonly List<Area> found = [];
    private Label label = null!;
    private string m_OutputText = "";
    private Vector2 placedSize;

    /// <summary>Called with where a clicked link leads. Without further ado that page opens.</summary>
    public Listeners<string> onHrefClick { get; } = new();

    public void AfterUpdates()
    {
        // Text that differs from the last output was set from elsewhere. The output itself must
        // not be parsed again: its link tags are gone, so the links would be lost.
        if (label.Text != m_OutputText)
        {
            label.Text = m_OutputText = GetOutputText(label.Text);
            Place();
        }
        else if (Rect.Size != placedSize)
        {
            Place();
        }
    }

    public void OnPress(PointerInfo pointer)
    {
    }

    public void OnRelease(PointerInfo pointer)
    {
    }

    public void OnClick(PointerInfo pointer)
    {
        if (FindLink(pointer.In(Rect)) is { } link)
        {
            UiSounds.Play("button");
            onHrefClick.Call(link.name);
        }
    }

    public void OnEnter() => RunningGame.Current.Host.Window.SetPointerShape(PointerShape.Hand);

    public void OnLeave()
    {
    }

    protected override void OnCreate()
    {
        label = Node.Get<Label>();
        label.IsTarget = true;
        label.TouchFilter = place => FindLink(place) != null;
        onHrefClick.Add(WebPage.Open);
    }

    /// <summary>Puts colours in the place of links, and notes where they stand.</summary>
    private string GetOutputText(string text)
    {
        m_HrefInfos.Clear();
        var output = new StringBuilder();
        int end = 0;
        foreach (Match link in Href().Matches(text))
        {
            output.Append(text, end, link.Index - end).Append(LinkColour);
            // Taken after the colour tag, so that the range covers only the words, though tags
            // before it count. In "Go <a href=x>on</a>" the words get 18 to 20: 3 characters, then
            // 15 of the tag.
            int start = output.Length;
            output.Append(link.Groups[2].ValueSpan);
            m_HrefInfos.Add(new HrefInfo(start, output.Length, link.Groups[1].Value));
            output.Append(LinkEnd);
            end = link.Index + link.Length;
        }

        return output.Append(text, end, text.Length - end).ToString();
    }

    private void Place()
    {
        placedSize = Rect.Size;
        foreach (var link in m_HrefInfos)
        {
            link.boxes.Clear();
            AddAreas(link.startIndex, link.endIndex, link.boxes);
        }

        int count = 0;
        foreach (Match picture in Picture().Matches(m_OutputText))
        {
            found.Clear();
            // The tag's first character stands for the whole picture. If the layout gives no area
            // for it, no image is used up.
            AddAreas(picture.Index, picture.Index + 1, found);
            if (found.Count > 0)
            {
                var image = GetImage(count++);
                image.Sprite = ResourcesManager.Instance.LoadResource<Sprite>(picture.Groups[1].Value);
                image.Rect.AnchoredPosition = found[0].Centre - Rect.Rect.Centre;
                // Follows the label when its text is laid out at another size: 48 becomes 36 where
                // a text size of 24 is laid out at 18.
                image.Rect.Size = new Vector2(float.Parse(picture.Groups[2].ValueSpan, CultureInfo.InvariantCulture) * label.Layout.Size / label.TextSize);
            }
        }

        // Images left over from an earlier text are switched off and stay in the pool for a later
        // one.
        for (int i = 0; i < m_ImagesPool.Count; i++)
        {
            m_ImagesPool[i].Node.SetActive(i < count);
        }
    }

    /// <summary>
    /// Place asks for indexes in order from 0, so at most one image is missing at each call.
    /// </summary>
    private Image GetImage(int index)
    {
        if (index == m_ImagesPool.Count)
        {
            var image = new Scenode("Picture", Node).Add<Image>();
            (image.IsTarget, image.KeepsShape) = (false, true);
            m_ImagesPool.Add(image);
        }

        return m_ImagesPool[index];
    }

    /// <summary>Areas of the text, seen from the pivot.</summary>
    private void AddAreas(int from, int to, List<Area> areas)
    {
        label.Layout.AddAreas(from, to, areas);
        var corner = new Vector2(Rect.Rect.Corner.X, Rect.Rect.End.Y);
        // Shifts the whole list, not just the new areas, so callers have to pass an empty one.
        for (int i = 0; i < areas.Count; i++)
        {
            areas[i] = areas[i] with { Corner = areas[i].Corner + corner };
        }
    }

    /// <summary>The link right below a point, else one beside it.</summary>
    private HrefInfo? FindLink(Vector2 place) =>
        m_HrefInfos.Find(link => link.boxes.Exists(box => box.Contains(place)))
            ?? m_HrefInfos.Find(link => link.boxes.Exists(box => new Area(box.Corner - Reach, box.Size + 2 * Reach).Contains(place)));

    /// <summary>
    /// The words end at the nearest closing tag, so two links stay apart, and they may run over
    /// line breaks.
    /// </summary>
    [GeneratedRegex(@"<a href=([^>\s]+)>(.*?)</a>", RegexOptions.Singleline)]
    private static partial Regex Href();

    [GeneratedRegex(@"<quad name=(\S+) size=(\d*\.?\d+)( width=\d*\.?\d+)? ?/>")]
    private static partial Regex Picture();
}
