namespace Velmora.ClientCore.Config;

/// <summary>A step of the tutorial on the board. Its name says where and when: GuideInGame2_0 is the first one in level 2.</summary>
public sealed class TableMGuide : TableBase
{
    public readonly int id;
    public readonly string name = "";
    public readonly string textDes = "";
    public readonly string textPos = "";
    public readonly bool showContinueButton;

    /// <summary>Arrows as "x,y,z,anchor,direction,parent|…": direction 1 points up; with parent 0 a larger board doesn't enlarge them.</summary>
    public readonly string arrowPos = "";

    public readonly string dialoguePanelPos = "";

    /// <summary>A glow, seen from the middle of the board.</summary>
    public readonly string guideFXPos = "";

    public readonly string guideClickPos = "";

    /// <summary>What a tap there makes or sets off, as "template|…", that of the tapped cell first. If it would do anything else, the lesson ends.</summary>
    public readonly string tapSpecials = "";

    public readonly bool showHand;
    public readonly string guideMaskPos = "";
    public readonly bool guideMaskShow;
    public readonly string occupiedPos = "";

    /// <summary>What is lit outside the board: the path of a control, from its window or canvas on, or "width,height|x,y,z|anchor".</summary>
    public readonly string guideInUIMain = "";

    /// <summary>Cells that get a picture: which one, <see cref="specialGuideElementLogic"/> chooses among those of <see cref="createSpriteElement"/>.</summary>
    public readonly string elementCreate = "";

    public readonly int guideBoosterID;
    public readonly int specialGuideElementLogic;
    public readonly string createSpriteElement = "";
    public readonly string createHoles = "";
    public readonly bool createDarkMask;
    public readonly int maskID;
    public readonly bool iphonexReplace;
    public readonly int biShowID;
    public readonly int biCompleteID;

    /// <summary>The words are as large as beside a board of so many columns; 0 for those that it has.</summary>
    public readonly int rescaleParameter;

    public readonly bool onlyOnce;

    public override int GetID() => id;
}
