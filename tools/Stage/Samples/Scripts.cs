/*
 * Fills one page with sample lines in many scripts, each shown plain and again larger with an
 * outline, followed by longer messages that wrap. Labels are stacked from the top down: Add places
 * one and lowers the shared top by its height, so the order of calls is the order on the page.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Text;
using Ostrel.UI;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>Texts as players all over the world write them.</summary>
public sealed class Scripts : Sample
{
    private static readonly Colour Brown = Colour.Parse("#8A3A0C");

    /// <summary>
    /// The marks are written as escapes so that base letter and combining mark stay separate
    /// characters, and joining them is left to the text drawing.
    /// </summary>
    private static readonly string[] Lines =
    [
        "Latin: office, Žluťoučký kůň, Tiếng Việt",
        "Marks: e\u0301 n\u0303 a\u0308\u0304 o\u0328 x\u0302\u0323",
        "Русский: Привет! Ελληνικά: Καλημέρα",
        "Arabic: مرحبا بالعالم، لا أستطيع",
        "Hebrew: שלום עולם (12), שָׁלוֹם",
        "Hindi: नमस्ते दुनिया, हिन्दी क्षत्रिय",
        "Thai: สวัสดีชาวโลก น้ำ ที่นี่",
        "中文：你好世界。 日本語：こんにちは",
        "한국어: 안녕하세요",
        "Emoji: ❤️ ☺ 😀 👍🏽 👩‍👩‍👧 🇩🇪 🎉 ⭐ 1️⃣",
    ];

    private static readonly string[] Messages =
    [
        "مرحبا! لقد اشتريت 3 حزم من Velmora يوم 12/05 ولم أحصل على 1,500 عملة. أرجو المساعدة 🙏",
        "שלום, קניתי את Starter Pack אבל לא קיבלתי 250 מטבעות (הזמנה 88-12). תודה! 😀",
        "Hi! I typed שלום (שלום?) and it showed between words 👍",
        "नमस्ते, मेरा स्तर 45 खुल नहीं रहा है। 안녕하세요. 레벨 12에서 게임이 멈췄어요. 您好，我的金币不见了。",
    ];

    public override string About => "texts in many scripts: lines plain and with an outline, and messages";

    protected override void OnCreate()
    {
        var page = new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance)
            .Read("""<Image name="Page" sprite="ResCommon/Export/UI/panel" size="720 1290"/>""", "Scripts").Instantiate(Node);
        // Ten pairs of 38 + 44 and four messages of 88 take 1172, so the stack runs from 600 to
        // -572 and fits the page, which reaches from 645 to -645. More lines need smaller heights.
        float top = 600;
        foreach (string line in Lines)
        {
            Add(page, line, ref top, 38, 28);
            var outlined = Add(page, line, ref top, 44, 30);
            (outlined.Colour, outlined.Outline) = (Colour.White, Brown);
        }

        foreach (string message in Messages)
        {
            Add(page, message, ref top, 88, 25).Wraps = true;
        }
    }

    private static Label Add(Scenode page, string text, ref float top, float height, float size)
    {
        var label = new Scenode("Text", page).Add<Label>();
        label.Rect.Size = new Vector2(640, height);
        // The position is that of the label's middle, hence half the height: the first line, 38
        // high, lies at 581.
        label.Rect.AnchoredPosition = new Vector2(0, top - height / 2);
        (label.Align, label.TextSize, label.Colour, label.HasTags, label.Text) = (HorizontalAlignment.Left, size, Brown, false, text);
        top -= height;
        return label;
    }
}
