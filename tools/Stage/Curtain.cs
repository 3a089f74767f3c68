/*
 * Shows one thing by its name: either with a prefix such as "level:" or "room:", or as the bare
 * name of a window, sample, template or picture. Open prepares the game and then calls Show;
 * OpenAndWatch does the same and calls Show again after each change of the content. Show notes
 * boards, rooms, furniture and the home screen in the PerGame fields, from which IsReady tells
 * whether they can be seen. Lessons, scenes, levels, boards and the home screen are dealt with
 * before the camera and canvas are made, the others after.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Stage.Boards;
using Stage.Rooms;
using Stage.Samples;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.DebugTools;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Level.Guide;
using Velmora.Level.Loading;
using Velmora.StartUp;

namespace Stage;

/// <summary>Opens the named thing alone, in a small scene.</summary>
internal static class Curtain
{
    /// <summary>
    /// These fields stay empty for whatever was not asked for. IsReady takes an empty one as ready,
    /// so a plain sample or picture is ready at once.
    /// </summary>
    private static readonly PerGame<Demonstration?> Board = new();
    private static readonly PerGame<RoomPage?> Page = new();
    private static readonly PerGame<FurniturePage?> Alone = new();
    private static readonly PerGame<bool> AtHome = new();

    /// <summary>
    /// Sorted by ordinal name, so the list comes out the same under any culture. Show picks from it
    /// without regard to case.
    /// </summary>
    public static IEnumerable<Type> Samples => typeof(Sample).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Sample)) && !type.IsAbstract)
        .OrderBy(type => type.Name, StringComparer.Ordinal);

    /// <summary>The board that plays by itself, if one was asked for.</summary>
    public static Demonstration? Demonstration => Board.Value;

    /// <summary>The room that is shown, if one was asked for.</summary>
    [Living]
    public static RoomPage? Room => Page.Value.Alive();

    /// <summary>The piece of furniture that is shown alone, if one was asked for.</summary>
    [Living]
    public static FurniturePage? Furniture => Alone.Value.Alive();

    /// <summary>Whether the home screen is shown.</summary>
    public static bool IsAtHome => AtHome.Value;

    /// <summary>Whether what was asked for is seen.</summary>
    public static bool IsReady => Demonstration is not { HasBegun: false } && Room is not { IsReady: false } && Furniture is not { IsReady: false } && (!IsAtHome || HomeStates.IsReady);

    /// <summary>Opens it again each time the content has been packed anew.</summary>
    public static void OpenAndWatch(Options options)
    {
        Open(options);
        var watch = new ContentWatch();
        RunningGame.Current.AddModule(watch);
        // Repeats only the part of Open that depends on content; the game's preparation and the
        // SelfPlay and Plan modules stay as they are.
        watch.Changed.Add(() =>
        {
            // Windows and scene roots have to go before Show runs, since it builds a new camera
            // and canvas and the old ones would stay beside them.
            UIManager.Instance.ClearAllWindows();
            foreach (var root in SceneLoader.Active.Roots)
            {
                root.Destroy();
            }

            LocaleConfigManager.Instance.forceInit();
            PurchaseProcess.Renew();
            // Comes after forceInit, which sets up the texts anew, and before Show, so that what
            // is opened finds the longer texts.
            LengthenTexts(options);
            Show(options.Name, options.IsRecorded);
        });
    }

    public static void Open(Options options)
    {
        // Has to come first: the texts, the modules and Show all work on the prepared game.
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();

        LengthenTexts(options);
        if (options.Plays)
        {
            RunningGame.Current.AddModule(new SelfPlay());
        }

        if (options.HasPlan)
        {
            RunningGame.Current.AddModule(new Plan());
        }

        Show(options.Name, options.IsRecorded);
    }

    private static void LengthenTexts(Options options)
    {
        if (options.HasLongTexts)
        {
            // Makes room problems visible by lengthening each text by about a third, rounded up.
            // "Buy 5 more" has 10 characters, so (10 + 2) / 3 = 4 letters or spaces are added:
            // "Buy 5 more Buy ".
            LocaleConfigManager.Instance.Rewrite(Lengthen);
        }
    }

    /// <summary>Says the first third again, without the marks that stand for values or colours.</summary>
    private static string Lengthen(string text) =>
        $"{text} {new string([.. text.Where(static letter => char.IsLetter(letter) || letter == ' ').Take((text.Length + 2) / 3)])}";

    /// <summary>
    /// Tries the prefixes in turn, ignoring case, and then the bare names. The first match wins, so
    /// the order of the branches decides what a name means that would fit several.
    /// </summary>
    private static void Show(string name, bool isRecorded)
    {
        // Lessons would stand before what is to be seen of a level.
        GuideManager.Instance.hideGuide = !name.StartsWith("lesson:", StringComparison.OrdinalIgnoreCase);
        if (!GuideManager.Instance.hideGuide)
        {
            // Prepare answers with another name, which then runs through the branches below like
            // one that was asked for directly.
            name = Lessons.Prepare(name["lesson:".Length..]);
        }

        if (name.StartsWith("scene:", StringComparison.OrdinalIgnoreCase))
        {
            SceneLoader.Load(name["scene:".Length..]);
            // Leaves before the camera and canvas are made, as the loaded scene stands by itself.
            return;
        }

        if (name.StartsWith("level:", StringComparison.OrdinalIgnoreCase))
        {
            // "level:31" gives 31; anything but a whole number after the colon throws.
            int level = int.Parse(name["level:".Length..], CultureInfo.InvariantCulture);
            // The player is put on the same level that is started below, so that both agree.
            MUserInfoManager.Instance.SetLevel(level);
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 5);
            foreach (int booster in Lessons.Boosters.Where(static booster => !BoosterLock.IsLocked(booster)))
            {
                MUserInfoManager.Instance.SetGoodsCount(booster, 3);
            }

            LevelsManager.Instance.StartLevel(level);
            return;
        }

        if (name.StartsWith("board:", StringComparison.OrdinalIgnoreCase))
        {
            Board.Value = new Demonstration(name["board:".Length..]);
            return;
        }

        if (name.StartsWith("home:", StringComparison.OrdinalIgnoreCase))
        {
            HomeStates.Open(name["home:".Length..]);
            // Set after Open, so it stays false if opening the state throws.
            AtHome.Value = true;
            return;
        }

        // From here on the thing needs a stage of its own: a camera that fits the canvas, and a
        // canvas to hang it on.
        var camera = new Scenode("Camera").Add<Camera>();
        camera.FitsCanvas = true;
        camera.Background = Colour.Parse("#3A3072");
        var canvas = new Scenode("Canvas") { Layer = Layers.Ui };
        canvas.Add<UiCanvas>();
        if (name.StartsWith("room:", StringComparison.OrdinalIgnoreCase))
        {
            Page.Value = AddSheet(canvas, "Room").Add<RoomPage>();
            Page.Value.Show(name["room:".Length..]);
        }
        else if (name.StartsWith("furniture:", StringComparison.OrdinalIgnoreCase))
        {
            // Furniture is the only case that heeds isRecorded: a recording gets a clear
            // background, so that the piece stands alone in the picture.
            camera.Background = isRecorded ? Colour.Clear : Colour.Parse("#AACCEE");
            Alone.Value = AddSheet(canvas, "Furniture").Add<FurniturePage>();
            Alone.Value.Show(name["furniture:".Length..]);
        }
        else if (name.StartsWith("talk:", StringComparison.OrdinalIgnoreCase))
        {
            AddSheet(canvas, nameof(Talks)).Add<Talks>().Begin(int.Parse(name["talk:".Length..], CultureInfo.InvariantCulture));
        }
        else if (name.StartsWith("event:", StringComparison.OrdinalIgnoreCase))
        {
            EventStates.Open(name["event:".Length..]);
        }
        else if (name.StartsWith("gift:", StringComparison.OrdinalIgnoreCase))
        {
            GiftStates.Open(name["gift:".Length..]);
        }
        else if (name.StartsWith("social:", StringComparison.OrdinalIgnoreCase))
        {
            SocialStates.Open(name["social:".Length..]);
        }
        else if (Enum.TryParse(name, ignoreCase: true, out PopName popup))
        {
            // Enum.TryParse takes digits as well as names, so a bare number ends here. A window
            // also goes before a sample of the same name.
            PopWindowBuilder.SelectPopWindow(popup);
        }
        else if (Samples.FirstOrDefault(type => type.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } sample)
        {
            AddSheet(canvas, sample.Name).Add(sample);
        }
        else if (Load(typeof(Scenode), name) is Scenode template)
        {
            // The texts are set on the copy and not on the template; hidden parts are included, so
            // they are right when they are shown later.
            TextLocaleHelper.SetTextLocale(template.Instantiate(canvas), withInactive: true);
        }
        else if (Load(typeof(Sprite), name) is Sprite sprite)
        {
            // Reached only if no template has this name, as templates are looked for first.
            var image = new Scenode(name, canvas).Add<Image>();
            image.Sprite = sprite;
            image.UseNativeSize();
        }
        else
        {
            throw new FileNotFoundException($"There is no sample, template or picture '{name}'.");
        }
    }

    /// <summary>
    /// Gives a page or sample a node that fills the canvas: the anchors lie in opposite corners,
    /// and a SizeDelta of zero adds nothing to the span between them.
    /// </summary>
    private static Scenode AddSheet(Scenode canvas, string name)
    {
        var sheet = new Scenode(name, canvas);
        (sheet.Rect.AnchorMin, sheet.Rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        sheet.Rect.SizeDelta = Vector2.Zero;
        return sheet;
    }

    /// <summary>
    /// A result that is null or of another type fails the type test in Show, which then goes on to
    /// the next kind.
    /// </summary>
    private static object? Load(Type type, string name) => ResourcesManager.Instance.TryLoad(type, name);
}
