using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.Decoration.Chapters;

namespace Velmora.Spare;

/// <summary>A button in a template that ends a tour of the room, and goes with it.</summary>
public sealed class UIShowHouse : StageletBehaviour
{
    public void BtnStopShowHouse_Click()
    {
        Global.DoShowHouseStop();
        Node.Destroy();
    }

    /// <summary>The same for the back key, with which that is dealt with.</summary>
    public bool OnBack()
    {
        BtnStopShowHouse_Click();
        return true;
    }

    protected override void OnStart() => Node.Get<Button>("BtnStopShowHouse").Clicked.Add(BtnStopShowHouse_Click);
}
