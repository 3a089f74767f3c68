namespace Velmora.ClientCore.Config;

/// <summary>A step of the tutorial at home: the buttons that are framed, and the talk that follows.</summary>
public sealed class TableGuide : TableBase
{
    public readonly int id;
    public readonly string Guide_Unlock = "";
    public readonly string Guide_Unlock_Type = "";
    public readonly int Guide_Get_Dialogue;
    public readonly int keypoint;
    public readonly string beizhu = "";

    public override int GetID() => id;
}
