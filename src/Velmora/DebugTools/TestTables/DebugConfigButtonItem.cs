using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.DebugTools.TestTables;

/// <summary>The button of a table in the editor's list.</summary>
public sealed class DebugConfigButtonItem : StageletBehaviour, IUiElement
{
    public void SetData(string name, Action<string> callback)
    {
        Node.Get<Label>("Text").Text = Path.GetFileNameWithoutExtension(name);
        Node.Get<Button>().Clicked.Add(() => callback(name));
    }
}
