/*
 * Starts the packer as a process of its own on a small content folder and judges it by its exit
 * code, its output and the bundles it leaves. Write puts files into the content, Pack runs the
 * packer over them, and several tests then open a WindowlessGame on the result to see what a
 * player would load. Exit code 0 means packed and 1 means that a mistake was told. Each test has a
 * temporary folder of its own, which Dispose deletes with all that lies in it.
 */
using System.Diagnostics;
using Ostrel.Drawing;
using Ostrel.Figures;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Versions;

namespace Velmora.Tests.ClientCore.Resources;

/// <summary>Runs the packer on small contents, as a build does.</summary>
public sealed class PackerTests : IDisposable
{
    /// <summary>
    /// Ten units by twenty, in a red that is half opaque; the sizes and pixels expected below
    /// follow from these numbers.
    /// </summary>
    private const string Square = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 20"><rect width="10" height="20" fill="#F00" fill-opacity=".5"/></svg>""";

    private readonly string folder = Directory.CreateTempSubdirectory("packer-").FullName;

    private string Content => Path.Combine(folder, "content");

    private string Packed => Path.Combine(folder, "packed");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void WhatIsAuthoredCanBeLoadedInTheGame()
    {
        // The pattern "sq*" reaches square.svg, and the links give further names to a file here
        // and to one in another folder.
        Write("UI/folder.xml", """<folder scale="3"><picture name="sq*" border="1 2 3 4" pivot="10 20" text="5"/><link name="other" to="square"/><link name="far" to="Word/note"/></folder>""");
        Write("UI/square.svg", Square);
        // The file is called square.svg: case doesn't matter when names are resolved.
        Write("UI/Window.xml", """<Image name="Window" size="50" sprite="UI/Square"><include template="UI/Parts/Inner" name="Inner"/></Image>""");
        Write("UI/Parts/Inner.xml", """<node size="5"/>""");
        Write("Word/note.txt", "hello");
        Assert.Equal(0, Pack(out _));

        using var game = new WindowlessGame(Packed);
        var resources = ResourcesManager.Instance;
        var window = resources.LoadResource<Scenode>("UI/Window")!;
        // A folder within a folder becomes a bundle of its own, with its path in lower case.
        Assert.True(resources.AssetBundleCache.CheckAssetBundleExists("ui/parts.ab"));
        Assert.NotNull(window.TryFind("Inner"));

        var sprite = resources.LoadResource<Sprite>("UI/square")!;
        // The size stays in units of the drawing in spite of the scale of 3. The text line is a
        // share of the height: 5 of 20 is .25.
        Assert.Equal((10, 20, .25f), (sprite.Size.X, sprite.Size.Y, sprite.TextLine));
        // The border's pivot "10 20" is counted from the upper left corner in units, the sprite's
        // in shares from the lower left: 10 / 10 is 1, and 1 - 20 / 20 is 0.
        Assert.Equal((1, 0), (sprite.Pivot.X, sprite.Pivot.Y));
        // A link shares the pixels of its target instead of taking room on the page a second time.
        Assert.Equal(sprite.Source, resources.LoadResource<Sprite>("UI/other")!.Source);
        Assert.Equal("hello", resources.LoadResource<TextAsset>("UI/far")!.Text);
        Assert.Same(sprite, resources.GetSprite("UI", "square"));
        // A sprite is only found in the folder asked for, not in the one above it.
        Assert.Null(resources.GetSprite("UI/Parts", "square"));

        // Half red, multiplied by alpha, three pixels a unit, and a white corner.
        var page = sprite.Page;
        // The corner is given as a share of the page, so it is multiplied by the page's size;
        // adding a half rounds to the nearest pixel.
        var (x, y) = ((int)(sprite.Source.Corner.X * page.Width + .5f), (int)(sprite.Source.Corner.Y * page.Height + .5f));
        // At three pixels a unit the picture is 30 by 60, so its last pixel lies 29 to the right
        // and 59 down; each pixel takes four bytes.
        int last = ((y + 59) * page.Width + x + 29) * 4;
        Assert.Equal([128, 0, 0, 128], page.Pixels[last..(last + 4)]);
        Assert.Equal([255, 255, 255, 255], page.Pixels[..4]);
        Assert.Empty(game.Host.Errors);
    }

    /// <summary>Each layer keeps its place on the drawing, also one that is hidden there.</summary>
    [Fact]
    public void AFigureIsDrawnAsAWhole()
    {
        Write("People/folder.xml", """<folder layers="true"/>""");
        // Only gives a part and an animation to figures that are like it; it has no pictures
        // itself.
        Write("People/people.xml", """<figure size="40" pictures=""><part name="eyes" unseen="true"/><animation name="nap" time="900"><eyes keys="0 shut"/></animation></figure>""");
        Write("People/greta.xml", """<figure size="40" pictures="People/Greta" like="People/people"><part name="head"/><part name="eyes" shows="open shut"/></figure>""");
        Write("People/Greta/greta.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><defs><rect id="r" width="10" height="4"/></defs>
            <circle id="head" cx="20" cy="20" r="9"/><use id="eyes-open" href="#r"/><use id="eyes-shut" href="#r" x="20" y="30" display="none"/></svg>
            """);
        Assert.Equal(0, Pack(out _));

        using var game = new WindowlessGame(Packed);
        var shut = ResourcesManager.Instance.LoadResource<Sprite>("People/Greta/eyes-shut")!;
        // The hidden rectangle is 10 by 4 and lies at (20, 30). The sprite has two units more on
        // each side: it starts at (18, 28) and measures 14 by 8.
        Assert.Equal((18, 28, 14, 8), (shut.Offset.X, shut.Offset.Y, shut.Size.X, shut.Size.Y));
        // Greta has no animation of her own, so "nap" comes from the figure she is like; 900
        // milliseconds are .9 seconds.
        Assert.Equal(.9f, ResourcesManager.Instance.LoadResource<FigureData>("People/greta")!.Animations["nap"].Duration);
    }

    /// <summary>
    /// Each row gives a file, its text, the line to be named and a part of the message. Where
    /// something is missing from a whole table, the line is that of the closing bracket, as for
    /// 'Kettle', which has a template but no row. An empty message leaves the wording open and
    /// checks only the place. A path that starts with "../" lies beside the content folder.
    /// </summary>
    [Theory]
    [InlineData("UI/A.xml", "<node>\n<Imagine/>\n</node>", 2, "There is no component 'Imagine'")]
    [InlineData("UI/A.xml", "<node size='1'>\n\n<Image sprite='UI/nothing'/></node>", 3, "There is no Sprite 'UI/nothing'")]
    [InlineData("UI/A.xml", "<node>\n<include template='UI/A'/>\n</node>", 2, "takes itself in")]
    [InlineData("UI/A.xml", "<node>\n</nod>", 2, "nod")]
    [InlineData("UI/A.xml", "<node><node name='Go'><add.Button/><Label/></node></node>", 1, "Nothing of the button 'Go' can be hit")]
    [InlineData("UI/folder.xml", "<folder>\n<link name='a' to='b'/></folder>", 2, "There is no file 'b'")]
    [InlineData("UI/folder.xml", "<folder>\n<link name='Square' to='square'/></folder>", 2, "bears the name 'Square' already")]
    [InlineData("UI/folder.xml", "<folder>\n<picture name='a' boarder='1'/></folder>", 2, "no 'boarder'")]
    [InlineData("Sound/all.recipe", "class loud\nsound bang class=loud pitch=3", 2, "unknown option 'pitch'")]
    [InlineData("UI/a.svg", "<svg>\n<rect</svg>", 2, "")]
    [InlineData("ResCommon/Export/configs/npc.json", "[\n{\"id\": 1},\n{\"id\": 2, \"Name\": \"x\"}\n]", 3, "TableNPC has no column 'Name'")]
    [InlineData("ResCommon/Export/configs/npc.json", "[\n{\"id\": \"1\"}\n]", 2, "'id' should be a whole number")]
    [InlineData("ResCommon/Export/configs/npc.json", "[\n{\"id\": 1},\n{\"id\": 1}\n]", 3, "Another row has the id 1")]
    [InlineData("ResCommon/Export/configs/localeen.json", "[\n{\"key\": \"UI_Goal\"},\n{\"key\": \"UI_Goal\"}\n]", 3, "Another row has the key UI_Goal")]
    [InlineData("ResCommon/Export/configs/npc.json", "[\n{\"id\": 1}\n{\"id\": 2}\n]", 3, "")]
    [InlineData("ResCommon/Export/configs/maintask.json", "[\n{\"id\": 1, \"Task_Rewards_1\": \"1,7S\"}\n]", 2, "'Task_Rewards_1' should be")]
    [InlineData("ResCommon/Export/configs/maintask.json", "[\n{\"id\": 1, \"Task_Rewards_3\": \"1,-75\"}\n]", 2, "'Task_Rewards_3' should be")]
    [InlineData("ResCommon/Export/configs/npcs.json", "[\n]", 1, "No row class")]
    [InlineData("ResCommon/Export/configs/shop.json", "[\n{\"id\": 1, \"price\": \"1,99\"}\n]", 2, "'price' should be a number")]
    [InlineData("ResCommon/Export/configs/npc.json", "[\n{\"id\": 1},\n{\"id\": 2, \"name\": \"&key.UI_Npc_Bo\"}\n]", 3, "There is no text 'UI_Npc_Bo'")]
    [InlineData("ResCommon/Export/configs/matchelement.json", "[\n{\"id\": 70, \"eType\": \"Chip\", \"collection\": \"no\", \"prefabName\": \"TeaPot\"}\n]", 2, "LevelPrefabs/Feature/TeaPot'")]
    [InlineData("ResCommon/Export/configs/matchelement.json", "[\n{\"id\": 70, \"eType\": \"Chip\", \"collection\": \"yes\", \"goalIcon\": \"pot\"}\n]", 2, "public/fetureIcon_pot'")]
    [InlineData("ResCommon/Export/configs/matchelement.json", "[\n{\"id\": 70, \"eType\": \"Chip\", \"collection\": \"no\"}\n]", 3, "There is no row with the prefabName 'Kettle'")]
    [InlineData("ResCommon/Export/configs/effectandsound.json", "[\n{\"id\": 1, \"Sound_ID\": 7}\n]", 2, "There is no sound 7")]
    [InlineData("ResCommon/Export/configs/effectandsound.json", "[\n{\"id\": 1}\n]", 3, "There is no row 21 for EffectRows.BoxBroken")]
    [InlineData("ResCommon/Export/configs/sound.json", "[\n{\"id\": 1, \"Sound_Res\": \"Sound/crack\", \"Sound_Type\": \"steps 2\"}\n]", 2, "No recipe makes the sound 'Sound/crack_2'")]
    [InlineData("ResCommon/Export/configs/roomitem.json", "[\n{\"id\": 1, \"Room_Item_Style_ID\": \"101\"}\n]", 2, "There is no style 101")]
    [InlineData("ResCommon/Export/configs/roomitemstyleresource.json", "[\n{\"id\": 101}\n]", 2, "No spot in roomitem.json offers the style 101")]
    [InlineData("ResCommon/Export/configs/roomtask.json", "[\n{\"id\": 7, \"Task_Room\": 9999}\n]", 2, "No other spot opens 7")]
    [InlineData("Match3Submodule/Export/levels/Release/LevelItem_1.json", "{\"ID\": 1, \"goals\": [{\"prefabName\": \"PotGoal\", \"goalId\": 70, \"parameters\": []}]}", 1, "LevelPrefabs/Goal/PotGoal'")]
    [InlineData("UI/A.xml", "<node>\n<Label key='UI_Goaal'/>\n</node>", 2, "There is no text 'UI_Goaal'")]
    [InlineData("Packaged/Settings/ConfigurationController.json", "{\n\"hideGuide\": \"yes\"}", 2, "'hideGuide' should be true or false")]
    [InlineData("../settings.local.json", "{\n\"ConfigurationControler\": {} }", 2, "There are no settings 'ConfigurationControler'")]
    [InlineData("../settings.local.json", "{ \"ConfigurationController\": {\n\"hideGide\": true } }", 2, "no 'hideGide'")]
    [InlineData("../settings.local.json", "{ \"ConfigurationController\": {\n\"TestStore\": \"Fail\" } }", 2, "'TestStore' should be one of Good")]
    [InlineData("../settings.local.json", "{ \"PluginsConfig\": { \"m_Map\": { \"Adjust\": {\n\"apToken\": \"1\" } } } }", 2, "no 'apToken'")]
    [InlineData("../settings.local.json", "{ \"PluginsConfig\": {\n\"m_map\": {} } }", 2, "no 'm_map'")]
    [InlineData("Packaged/Styles/ui.xml", "<styles>\n<title colour='blue'/></styles>", 2, "'blue' is no colour")]
    [InlineData("DecorationSubmodule/Export/Model/sofa/a.xml", "<model>\n<box mat='gold' size='1'/></model>", 2, "There is no material 'gold'")]
    [InlineData("DecorationSubmodule/Export/Model/sofa/a.xml", "<model>\n<box mat='oak' size='1 0,3 1'/></model>", 2, "'0,3' is no number")]
    public void AMistakeIsToldWithFileAndLine(string file, string text, int line, string message)
    {
        // A small content without mistakes, so that the only one is in the file of the row. It
        // also holds what the rows refer to, such as the material 'oak' and the text 'UI_Goal'.
        Write("UI/square.svg", Square);
        Write("UI/Title.xml", "<Image style='title'/>");
        Write("Packaged/Styles/ui.xml", "<styles><title/></styles>");
        Write("Match3Submodule/Export/Match/LevelPrefabs/Feature/Kettle.xml", "<node/>");
        Write("Packaged/Settings/ConfigurationController.json", "{}");
        Write("Packaged/PluginsConfig.json", """{ "maxAdsInstancesForOnePlugin": 1, "m_Map": { "Adjust": {} } }""");
        Write("ResCommon/Export/configs/localeen.json", "[\n{\"key\": \"UI_Goal\", \"value\": \"Goal\"}\n]");
        Write("DecorationSubmodule/Export/Materials/materials.xml", "<materials><m name='oak' color='#A87040'/></materials>");
        // Must come last, as some rows replace a file written above.
        Write(file, text);
        Assert.Equal(1, Pack(out string output));

        // On Windows either slash does.
        Assert.Contains($"{Path.GetFullPath(Path.Combine(Content, file))}({line}): error: ".Replace('\\', '/'), output.Replace('\\', '/'));
        Assert.Contains(message, output);
    }

    [Fact]
    public void APictureThatBreaksOffIsRefused()
    {
        // Noise hardly gets smaller when compressed, so half of the file surely ends amid the
        // pixels. The fixed seed gives the same picture in each run.
        byte[] noise = new byte[64 * 64 * 4];
        new Random(1).NextBytes(noise);
        using var file = new MemoryStream();
        PngFile.Write(new Page(64, 64, noise), file);
        // Creates the folder; the real bytes replace the empty file in the next line.
        Write("UI/whole.png", "");
        File.WriteAllBytes(Path.Combine(folder, "content/UI/whole.png"), file.ToArray());
        // The whole picture must pass first, or the failure below would prove nothing about the
        // half.
        Assert.Equal(0, Pack(out _));
        File.WriteAllBytes(Path.Combine(folder, "content/UI/half.png"), file.ToArray()[..(int)(file.Length / 2)]);
        Assert.Equal(1, Pack(out string output));
        Assert.Contains("half.png(1): error: ", output);
    }

    /// <summary>What a developer only tries out stays with him; the rest of his settings goes along and is told, but not its values.</summary>
    [Fact]
    public void PlayersGetNoTrials()
    {
        Write("Packaged/Settings/ConfigurationController.json", """{ "TrackerURL": "a" }""");
        // Lies beside the content folder and is laid over the settings packed from it.
        Write("../settings.local.json", """{ "ConfigurationController": { "hideGuide": true, "TestStore": "Fails", "InvitedBy": "7", "API_Server_Secret_Beta": "hush" } }""");
        Assert.Equal(0, Pack(out _));
        Assert.Equal((true, "hush"), Read());
        // With "publish" the three trial settings are dropped, while the fourth is kept and named
        // at the end of the output.
        Assert.Equal(0, Pack(out string output, "publish"));
        Assert.Equal((false, "hush"), Read());
        Assert.EndsWith("too: ConfigurationController.API_Server_Secret_Beta", output.TrimEnd());

        (bool, string?) Read()
        {
            // A new game for each reading, so that the settings come from the bundles just packed.
            using var game = new WindowlessGame(Packed);
            var settings = ConfigurationController.Instance;
            // Crosswise, this says that hideGuide, TestStore and InvitedBy are either all set or
            // all unset, so returning one of them is enough.
            Assert.Equal((settings.hideGuide, settings.InvitedBy.Length > 0), (settings.TestStore != default, settings.hideGuide));
            return (settings.hideGuide, settings.API_Server_Secret_Beta);
        }
    }

    [Fact]
    public void OnlyWhatChangedIsPackedAgain()
    {
        Write("A/a.txt", "1");
        Write("B/b.txt", "1");
        Pack(out _);
        var first = Files();
        Pack(out _);
        // Equal times of writing show that the second run left the bundles alone.
        Assert.Equal(first, Files());

        Write("A/a.txt", "2");
        File.Delete(Path.Combine(folder, "content/B/b.txt"));
        Write("C/c.txt", "1");
        Pack(out _);
        var second = Files();
        Assert.NotEqual(first["a.ab"], second["a.ab"]);
        // The bundle of B goes with its last file, though the empty folder is still there. The
        // keys are sorted, so their order is certain.
        Assert.Equal(["a.ab", "c.ab"], second.Keys);

        SortedDictionary<string, DateTime> Files() =>
            new(Directory.GetFiles(Path.Combine(Packed, "android")).ToDictionary(file => Path.GetFileName(file), File.GetLastWriteTimeUtc));
    }

    [Fact]
    public void AMistakeThatWasTakenBackIsGone()
    {
        Write("UI/Title.xml", "<node name='Title' size='1 1'/>");
        Pack(out _);
        string good = File.ReadAllText(Path.Combine(Packed, "android/ui.ab"));
        Write("UI/Title.xml", "<node name='Title' size='wide'/>");
        // The failed run must not be remembered as the state of this file: otherwise the next one
        // could repeat the error or take the file for unchanged.
        Assert.Equal(1, Pack(out _));
        Write("UI/Title.xml", "<node name='Title' size='1 1'/>");
        Assert.Equal(0, Pack(out string output));
        Assert.DoesNotContain("error", output);
        // The bundle must also be the same, character for character, as before the mistake.
        Assert.Equal(good, File.ReadAllText(Path.Combine(Packed, "android/ui.ab")));
    }

    [Fact]
    public void TwoBuildsAtOnceDontDisturbEachOther()
    {
        // Thirty folders make thirty bundles, enough work for the two runs to overlap.
        for (int i = 0; i < 30; i++)
        {
            Write($"F{i}/square.svg", Square);
        }

        using var one = Start(Content, Packed);
        using var other = Start(Content, Packed);
        // Both processes already run, so reading one to its end doesn't hold back the start of the
        // other.
        string[] outputs = [one.StandardOutput.ReadToEnd(), other.StandardOutput.ReadToEnd()];
        one.WaitForExit();
        other.WaitForExit();
        Assert.Equal((0, 0), (one.ExitCode, other.ExitCode));
        Assert.All(outputs, static output => Assert.Contains("packed", output));
        Assert.Equal(30, Directory.GetFiles(Path.Combine(Packed, "android")).Length);
    }

    private void Write(string file, string text)
    {
        // A file such as "../settings.local.json" steps out of the content into the test's folder,
        // which Dispose deletes too.
        string path = Path.Combine(Content, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>Players who have half of one content already don't get the other half of the next.</summary>
    [Fact]
    public void AServerKeepsEachContentForTheReleaseThatAsksForIt()
    {
        string server = Path.Combine(folder, "server");
        var contents = new HashSet<string>();
        // The second round packs the same text again and must get the same version; only "new"
        // makes another. So three rounds leave two versions.
        foreach (string text in (string[])["old", "old", "new"])
        {
            Write("Words/note.txt", text);
            Assert.Equal(0, Pack(out _));
            // Here the packed folder is the source and the server's folder the target.
            Assert.Equal(0, Run(out _, Packed, server, "serve"));
            // The file is named after the release's version in three parts, and the version it
            // holds names the folder of the bundles.
            var version = VersionInfo.TryLoad(Path.Combine(server, "android", $"Version.{typeof(VersionInfo).Assembly.GetName().Version!.ToString(3)}.txt"))!;
            contents.Add(version.Version!);
            Assert.Equal(version.Find("words.ab").HashString, AssetUtils.BuildFileMd5(Path.Combine(server, "android", version.Version!, "words.ab")));
        }

        Assert.Equal(2, contents.Count);
    }

    /// <summary>
    /// Words in order, such as "publish", follow the two folders.
    /// </summary>
    private int Pack(out string output, params string[] order) => Run(out output, [Content, Packed, .. order]);

    private int Run(out string output, params string[] arguments)
    {
        using var packer = Start(arguments);
        // Must come before the wait: a packer that fills the pipe would stop until someone reads
        // it, and neither side would ever go on.
        output = packer.StandardOutput.ReadToEnd();
        packer.WaitForExit();
        return packer.ExitCode;
    }

    /// <summary>
    /// Only starts the process; the caller must read its output, wait for it and dispose of it.
    /// </summary>
    private Process Start(params string[] arguments)
    {
        // The packer lies beside the tests: …/bin/Velmora.Tests/debug and …/bin/Packer/debug.
        var here = new DirectoryInfo(AppContext.BaseDirectory);
        // The last folder's name is taken from the tests' own, so a debug build of the tests runs
        // the debug build of the packer.
        string packer = Path.Combine(here.Parent!.Parent!.FullName, "Packer", here.Name, "Packer.dll");
        return Process.Start(new ProcessStartInfo("dotnet", [packer, .. arguments]) { RedirectStandardOutput = true })!;
    }
}
