namespace Velmora.AppShell.Services;

/// <summary>Names of scenes, the ids of all sounds that are called by one, and how the keys of texts are written.</summary>
public static class TessalyCommonConst
{
    public const string LobbySceneName = "DeclationStart";
    public const string GameSceneName = "Game";

    public const int Cash_Sound_ID = 100100;
    public const int Coins_Sound_ID = 100101;
    public const int Lives_Sound_ID = 100102;
    public const int Goods_Sound_ID = 100103;
    public const int Decoration_BGM_ID = 100104;
    public const int Match_BGM_ID = 100105;
    public const int OpenPanel_Sound_ID = 100106;
    public const int ClosePanel_Sound_ID = 100107;
    public const int Error_Sound_ID = 100112;
    public const int Purchase_Sound_ID = 100113;
    public const int DailyReward_Sound_ID = 100114;
    public const int Mail_Sound_ID = 100115;
    public const int Chest_Sound_ID = 100116;
    public const int BluePrint_Sound_ID = 100201;
    public const int Start_Show_House_Sound_ID = 100202;
    public const int Finsh_Decoration_Sound_ID = 100203;
    public const int Brush_Sound_ID = 100204;
    public const int Switch_Sound_ID = 100204;
    public const int SwitchOff_Sound_ID = 100205;
    public const int ChapterUnlocked_Sound_ID = 100206;
    public const int SpotOpened_Sound_ID = 100207;
    public const int Match_LEVEL_SUCCEED_ID = 100305;

    /// <summary>Two tiles burst. The sounds of larger groups follow it.</summary>
    public const int TileBurst_Sound_ID = 100401;

    public const int StreakGrows_Sound_ID = 100601;
    public const int StreakLost_Sound_ID = 100602;

    /// <summary>The key of a text whose name is put together; whole ones are written out where they are needed.</summary>
    public static string GetLocalKey(string name) => "&key." + name;
}
