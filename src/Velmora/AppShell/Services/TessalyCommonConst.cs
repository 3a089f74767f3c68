namespace Velmora.AppShell.Services;

/// <summary>Ids and names that several parts of the game know.</summary>
public static class TessalyCommonConst
{
    public const string LobbySceneName = "DeclationStart";
    public const string GameSceneName = "Game";

    public const int Decoration_BGM_ID = 100104;
    public const int Match_BGM_ID = 100105;
    public const int OpenPanel_Sound_ID = 100106;
    public const int ClosePanel_Sound_ID = 100107;
    public const int Error_Sound_ID = 100112;
    public const int Purchase_Sound_ID = 100113;
    public const int DailyReward_Sound_ID = 100114;
    public const int Mail_Sound_ID = 100115;
    public const int BluePrint_Sound_ID = 100201;
    public const int Start_Show_House_Sound_ID = 100202;
    public const int Finsh_Decoration_Sound_ID = 100203;
    public const int Brush_Sound_ID = 100204;
    public const int Switch_Sound_ID = 100204;
    public const int SpotOpened_Sound_ID = 100207;
    public const int Match_LEVEL_SUCCEED_ID = 100305;
}
