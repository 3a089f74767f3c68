using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Text;
using Ostrel.UI;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>Texts as players write them.</summary>
public sealed class Scripts : Sample
{
    public override string About => "texts in many scripts, plain and with an outline";

    protected override void OnCreate()
    {
        var page = new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance)
            .Read("""<Image name="Page" sprite="ResCommon/Export/UI/panel" size="720 1290"/>""", "Scripts").Instantiate(Node);
        if (Environment.GetEnvironmentVariable("CHAT") != null)
        {
            string[] messages =
            [
                "مرحبا! لقد اشتريت 3 حزم من Velmora يوم 12/05 ولم أحصل على 1,500 عملة. أرجو المساعدة 🙏",
                "שלום, קניתי את Starter Pack אבל לא קיבלתי 250 מטבעות (הזמנה 88-12). תודה! 😀",
                "नमस्ते, मेरा स्तर 45 खुल नहीं रहा है। कृपया मदद कीजिए 🙏🏽",
                "Hi! I typed שלום and it showed (correctly?) between words 👍",
                "안녕하세요. 레벨 12에서 게임이 멈췄어요. 도와주세요! 您好，我的金币不见了。",
            ];
            for (int i = 0; i < messages.Length; i++)
            {
                var row = new Scenode($"Message {i}", page).Add<Label>();
                row.Rect.Size = new System.Numerics.Vector2(560, 220);
                row.Rect.AnchoredPosition = new System.Numerics.Vector2(0, 500 - i * 240);
                row.Align = i < 2 ? HorizontalAlignment.Right : HorizontalAlignment.Left;
                row.Wraps = true;
                row.TextSize = 34;
                row.Colour = Colour.Parse("#8A3A0C");
                row.Text = messages[i];
            }

            return;
        }

        string[] texts =
        [
            "Latin: AVATAR To Wa, office fi fl",
            "Accents: Ça va? Žluťoučký kůň, Tiếng Việt",
            "Marks: e\u0301 n\u0303 a\u0308\u0304 o\u0328 x\u0302\u0323",
            "Русский: Привет! Ελληνικά: Καλημέρα",
            "Arabic: مرحبا بالعالم، لا أستطيع",
            "Hebrew: שלום עולם (12), שָׁלוֹם",
            "Hindi: नमस्ते दुनिया, हिन्दी क्षत्रिय",
            "Thai: สวัสดีชาวโลก น้ำ ที่นี่",
            "中文：你好世界。 日本語：こんにちは",
            "한국어: 안녕하세요",
            "Emoji: ❤ ☺ 😀 👍🏽 👩‍👩‍👧 🇩🇪 🎉",
        ];
        for (int i = 0; i < texts.Length; i++)
        {
            for (int kind = 0; kind < 2; kind++)
            {
                var row = new Scenode($"Row {i}", page).Add<Label>();
                row.Rect.Size = new System.Numerics.Vector2(640, 50);
                row.Rect.AnchoredPosition = new System.Numerics.Vector2(0, 590 - i * 112 - kind * 50);
                row.Align = HorizontalAlignment.Left;
                row.TextSize = kind == 0 ? 34 : 38;
                row.Colour = kind == 0 ? Colour.Parse("#8A3A0C") : Colour.Parse("#FFFFFF");
                row.Outline = kind == 0 ? Colour.Clear : Colour.Parse("#8A3A0C");
                row.Text = texts[i];
            }
        }
    }
}
