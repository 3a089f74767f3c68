/*
 * Turns the XML of an effect book into entries of the book it is given. Read takes the entries in
 * written order but puts effects aside as raw elements, so that an effect can name palettes, kinds
 * and effects written after it. GetEffect then reads those that wait, and Include calls it again
 * for an effect used by another. ReadEmitter and Include add to the same lists, from which
 * ReadEffect makes one flat Effect.
 */
using System.Xml.Linq;
using Ostrel.Drawing;
using Ostrel.Templates;

namespace Ostrel.Effects;

/// <summary>Fills a book from its text.</summary>
internal sealed class EffectReader(EffectBook book, string file, IAssetSource assets)
{
    /// <summary>
    /// Elements by effect name that wait to be read. An entry leaves before its reading begins,
    /// which is what ends a circle of uses.
    /// </summary>
    private readonly Dictionary<string, XElement> _unreadEffects = [];

    public void Read(XElement root)
    {
        var attributes = new EffectAttributes(file, root);
        // GetPicture puts this before bare picture names, so it is set before effects are read.
        book.Pictures = attributes.Read("pictures", text => text, "");
        attributes.ExpectNoMore();
        foreach (var element in root.Elements())
        {
            ReadEntry(element, new EffectAttributes(file, element));
        }

        // GetEffect takes entries out while this loop runs, so it goes over a copy of the names.
        // An effect already read because another used it is merely looked up.
        foreach (string name in _unreadEffects.Keys.ToArray())
        {
            GetEffect(name);
        }
    }

    private void ReadEntry(XElement element, EffectAttributes entry)
    {
        switch (element.Name.LocalName)
        {
            case "include":
                string path = entry.Text("book");
                // A missing book and an asset of another type both come out of the cast as null,
                // and so end in the same error.
                book.TakeOver(assets.TryLoad(typeof(EffectBook), path) as EffectBook ?? throw entry.Error($"There is no book '{path}'."));
                entry.ExpectNoMore();
                break;
            case "palette":
                Add(book.Palettes, entry, new Palette(Colour("light"), Colour("base"), Colour("shade"), Colour("tint")));
                entry.ExpectNoMore();
                break;
            case "kind":
                Add(book.Kinds, entry, element);
                break;
            case "motion":
                Add(book.Motions, entry, ReadMotion(entry));
                entry.ExpectNoMore();
                break;
            case "effect":
                Add(_unreadEffects, entry, element);
                break;
            default:
                throw entry.Error($"'{element.Name}' is none of include, palette, kind, motion and effect.");
        }

        System.Numerics.Vector3 Colour(string name) => entry.Read(name, Palette.ParseColour, default);
    }

    private static void Add<T>(Dictionary<string, T> entries, EffectAttributes entry, T value)
    {
        string name = entry.Text("name");
        if (!entries.TryAdd(name, value))
        {
            throw entry.Error($"There are two of the name '{name}'.");
        }
    }

    private static Motion ReadMotion(EffectAttributes motion)
    {
        // Read ahead of the channels, because Curve.Parse needs it for their texts.
        float time = motion.Number("time", 1);
        Curve Channel(string name, Curve rest) => motion.Read(name, text => Curve.Parse(text, time), rest);

        // Offsets are multiplied by Cell, and y also changes its sign: a y of .5 ends as -.5 times
        // Cell.
        return new Motion(motion.Text("name"))
        {
            Time = time,
            Loops = motion.Flag("loop"),
            Pivot = motion.Place("pivot"),
            X = Channel("x", Curve.Zero).Times(EffectAttributes.Cell),
            Y = Channel("y", Curve.Zero).Times(-EffectAttributes.Cell),
            Wide = Channel("wide", Curve.One),
            High = Channel("high", Curve.One),
            Turn = Channel("turn", Curve.Zero),
            Alpha = Channel("alpha", Curve.One),
            Light = Channel("light", Curve.Zero),
        };
    }

    /// <summary>An effect of this book, read now if its turn has not come yet.</summary>
    private Effect? GetEffect(string name)
    {
        // Taken out before it is read: if a uses b and b uses a, reading a leads to b and back to
        // a, which is then neither waiting nor stored. Unless the book already holds another a,
        // the lookup below finds nothing and Include throws, instead of running on without end.
        if (_unreadEffects.Remove(name, out var element))
        {
            book.Effects[name] = ReadEffect(name, element);
        }

        return book.TryGetEffect(name);
    }

    private Effect ReadEffect(string name, XElement element)
    {
        var effect = new EffectAttributes(file, element);
        effect.Text("name");
        var palette = effect.Read("palette", book.GetPalette, Palette.White);
        effect.ExpectNoMore();
        var emitters = new List<Emitter>();
        var jolts = new List<Jolt>();
        foreach (var child in element.Elements())
        {
            string kind = child.Name.LocalName;
            // Null goes along where the book has no kind of this name, as is usual for shake, hold
            // and use. Those are matched ahead of the kinds, so a kind with such a name makes no
            // emitter.
            var part = new EffectAttributes(file, child, book.Kinds.GetValueOrDefault(kind));
            switch (kind)
            {
                case "shake" or "hold":
                    jolts.Add(new Jolt(part.Number("delay"), part.Length("strength"), part.Number("time")));
                    break;
                case "use":
                    Include(part, emitters, jolts);
                    break;
                case var _ when book.Kinds.ContainsKey(kind):
                    emitters.Add(ReadEmitter(part, palette));
                    break;
                default:
                    throw part.Error($"There is no kind '{kind}'.");
            }

            part.ExpectNoMore();
        }

        // Counted after Include has copied its parts in: 3 own emitters and a used effect of 4
        // make 7. Jolts of equal delay keep their order, since OrderBy is stable.
        return emitters.Count <= Effect.MostEmitters
            ? new Effect(name, [.. emitters], [.. jolts.OrderBy(jolt => jolt.Delay)])
            : throw effect.Error($"An effect has at most {Effect.MostEmitters} parts.");
    }

    /// <summary>Copies the parts of another effect, so that playing knows no nesting.</summary>
    private void Include(EffectAttributes use, List<Emitter> emitters, List<Jolt> jolts)
    {
        string name = use.Text("effect");
        var effect = GetEffect(name) ?? throw use.Error($"There is no effect '{name}' that could be used here.");
        // Nested uses add up: a part with delay .1 and scale 2, used with delay .5 and scale .5,
        // gets delay .6 and scale 1. The used effect stays unchanged, as its emitters are copied.
        // Jolts take over the delay but keep their strength and time.
        float delay = use.Number("delay"), scale = use.Number("scale", 1), angle = use.Number("angle");
        emitters.AddRange(effect.Emitters.Select(emitter => emitter with
        {
            Delay = emitter.Delay + delay,
            Scale = emitter.Scale * scale,
            Facing = emitter.Facing + angle,
        }));
        jolts.AddRange(effect.Jolts.Select(jolt => jolt with { Delay = jolt.Delay + delay }));
    }

    private Emitter ReadEmitter(EffectAttributes part, Palette palette)
    {
        string sprite = part.Text("sprite");
        // The words piece and symbol are taken, so pictures of these bare names can't be reached.
        // Other text is a list: "a|b" loads two pictures, of which each particle gets one.
        var source = sprite switch { "piece" => PictureSource.Piece, "symbol" => PictureSource.Symbol, _ => PictureSource.Own };
        return new Emitter
        {
            Delay = part.Number("delay"),
            Count = part.Read("count", Spread.Parse, new Spread(1, 1)),
            Over = part.Number("over"),
            Rate = part.Number("rate"),
            At = part.Place("at"),
            Shape = part.Read("from", text => Enum.Parse<EmitterShape>(text, ignoreCase: true), EmitterShape.Disc),
            Radius = part.Length("radius"),
            Run = part.Length("run"),
            Speed = part.Lengths("speed"),
            Angle = part.Read<Spread?>("angle", text => Spread.Parse(text), null),
            Gravity = part.Length("gravity"),
            Drag = part.Number("drag"),
            Life = part.Read("life", Spread.Parse, new Spread(.5f, .5f)),
            Source = source,
            Pictures = source == PictureSource.Own ? Array.ConvertAll(sprite.Split('|'), name => GetPicture(part, name)) : [],
            Size = source == PictureSource.Piece ? part.Read("size", Spread.Parse, new Spread(1, 1)) : part.Lengths("size", 1),
            Grow = part.Read("grow", text => Curve.Parse(text), Curve.One),
            Fade = part.Read("fade", text => Curve.Parse(text), Curve.One),
            Reach = part.Read<Curve?>("reach", text => Curve.Parse(text), null),
            Wide = part.Number("wide", 1),
            Stretch = part.Number("stretch") / EffectAttributes.Cell,
            Turn = part.Read("turn", Spread.Parse, default),
            Spin = part.Read("spin", Spread.Parse, default),
            Tumble = part.Read("tumble", Spread.Parse, default),
            Swing = part.Number("swing"),
            Beat = part.Number("beat", 4),
            Aim = part.Flag("aim"),
            Colour = part.Read("colour", Tint.Parse, Tint.White),
            Palette = palette,
            Glow = part.Number("glow"),
            Layer = part.Read("layer", text => Enum.Parse<EffectLayers>(text, ignoreCase: true), EffectLayers.Front),
            Follows = part.Flag("follow"),
        };
    }

    private Sprite GetPicture(EffectAttributes part, string name)
    {
        // With Pictures set to "fx", "spark" becomes "fx/spark", while "ui/star" has a slash and
        // stays as it is.
        string path = name.Contains('/') || book.Pictures.Length == 0 ? name : $"{book.Pictures}/{name}";
        return assets.TryLoad(typeof(Sprite), path) as Sprite ?? throw part.Error($"There is no picture '{path}'.");
    }
}
