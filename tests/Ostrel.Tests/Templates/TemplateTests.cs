/*
 * Reads templates from XML text and checks the trees they give, the copies made of them and the
 * messages for mistakes. Read passes the test itself to the reader as its asset source, so an
 * include is looked up in _templates, which a test must fill before it reads the including text.
 * Recorder serves as the component, since its label, friend and log show what was set, linked and
 * called.
 */
using System.Numerics;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Tests.Scenes;
using Ostrel.Windowless;

namespace Ostrel.Tests.Templates;

public sealed class TemplateTests : IDisposable, IAssetSource
{
    private readonly WindowlessGame _game = new();
    private readonly Dictionary<string, Scenode> _templates = [];

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Ignores the type and gives null for an unknown path, which the reader must turn into a
    /// message of its own.
    /// </summary>
    object? IAssetSource.TryLoad(Type type, string path) => _templates.GetValueOrDefault(path);

    [Fact]
    public void ATemplateLiesDormantAndCopiesAreIndependent()
    {
        // The outer element makes a node with a first Recorder, and add.Recorder puts a second on
        // the same node. The path "../.." leads from Close over Board back to Popup.
        var template = Read("""
            <Recorder name="Popup" label="main" friend="Board/Close">
              <node name="Board"><Recorder name="Close" label="close" friend="../.."/></node>
              <add.Recorder label="second"/>
            </Recorder>
            """);
        var main = template.Get<Recorder>();
        // Changed before the copy is made, so the copy must carry "changed" and not the label from
        // the text.
        main.Label = "changed";
        _game.Frame();
        Assert.Empty(Recorder.Calls);

        var copy = template.Instantiate();
        // The whole tree enters first, parents before children. Only then is each component
        // created and enabled, one after the other.
        Assert.Equal(
            ["changed enter", "second enter", "close enter", "changed create", "changed enable", "second create", "second enable", "close create", "close enable"],
            Recorder.Calls);
        var close = copy.Get<Recorder>("Board/Close");
        // Links inside the template must point to the copied partners, not back into the template.
        Assert.Same(close, copy.Get<Recorder>().Friend);
        Assert.Same(copy.Get<Recorder>(), close.Friend);
        Assert.NotSame(close, main.Friend);
        main.Label = "later";
        Assert.Equal("changed", copy.Get<Recorder>().Label);
    }

    [Fact]
    public void ATemplateTakesInAnotherAndChangesIt()
    {
        _templates["Parts/Close"] = Read("""<Recorder name="Close" size="84" label="plain"><Recorder name="Icon"/></Recorder>""");
        var window = Read("""
            <node name="Window" size="750 1334">
              <include template="Parts/Close" name="CloseButton" corner="628 236" label="mine"><with path="Icon" label="cross"/></include>
            </node>
            """);
        var button = window.Find("CloseButton");
        // Attributes on the include replace those of the included root, and the "with" element
        // reaches a child by its path. The shared template must keep "plain", or the next include
        // would inherit the change.
        Assert.Equal("mine", button.Get<Recorder>().Label);
        Assert.Equal("cross", button.Get<Recorder>("Icon").Label);
        Assert.Equal("plain", _templates["Parts/Close"].Get<Recorder>().Label);
        // The corner is counted from the window's top left, the place from its middle. With half
        // the button's 84 that gives x = 628 + 42 - 375 = 295 and y = 667 - 236 - 42 = 389.
        Assert.Equal(new Vector3(628 + 42 - 375, 667 - 236 - 42, 0), button.Transform.LocalPosition);
    }

    [Theory]
    [InlineData("<node>\n<Recordr/></node>", "popup.xml(2)", "Recordr")]
    [InlineData("<Recorder\n lable=\"a\"/>", "popup.xml(2)", "lable")]
    [InlineData("<Recorder friend=\"Nobody\"/>", "popup.xml(1)", "Nobody")]
    [InlineData("<node>\n\n<include template=\"Nowhere\"/></node>", "popup.xml(3)", "Nowhere")]
    [InlineData("<node turn=\"round\"/>", "popup.xml(1)", "round")]
    [InlineData("<node>", "popup.xml(1)", "not closed")]
    public void MistakesAreNamedWithFileAndLine(string text, string place, string word)
    {
        string message = Assert.Throws<TemplateException>(() => Read(text)).Message;
        Assert.StartsWith(place, message);
        Assert.Contains(word, message);
    }

    /// <summary>
    /// Element names are looked up among the types of the assembly that holds Recorder. The file
    /// name serves only for messages here, since the text is passed in directly.
    /// </summary>
    private Scenode Read(string text) => new TemplateReader(new ComponentTypes(typeof(Recorder).Assembly), this).Read(text, "popup.xml");
}
