using System.Globalization;
using Ostrel.Hosting;
using Velmora.AppShell.SceneSwitch;
using Velmora.Board.Designs;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Events.Levels;
using Velmora.Level.Session;

namespace Velmora.Level.Loading;

/// <summary>Finds the design of a level by its number, and starts levels.</summary>
public sealed class LevelsManager : BaseManager<LevelsManager>
{
    public const string Level_AB_Test_Key = "levelTest";
    public const string A_Group = "a";
    public const string B_Group = "b";

    private const string Folder = AssetLoaderUtils.path_prefix + "levels/Release";

    /// <summary>The one that was read last; it is often played again.</summary>
    private LevelDesign? known;

    /// <summary>The design of the level that is played, or about to be; without one, that of the player's next level.</summary>
    public LevelDesign? currLevelDesign
    {
        get
        {
            if (field == null)
            {
                loadLevel(PlayedLevel.GetNext().Number);
            }

            return field;
        }

        set;
    }

    /// <summary>Reads a level file. What can't be read is a <see cref="FormatException"/> that tells where it stands.</summary>
    public static LevelDesign EditorLevelDesignParse(string jsonstring) => LevelDesign.Parse(jsonstring);

    /// <summary>The level's file; an empty text, and an error in the log, when it is missing.</summary>
    public static string GetABTestLevelContent(int levelNumber)
    {
        var tables = TableManager.Instance;
        string group = StorageManager.Instance.GetStorage<StorageCommon>().Abtests.GetValueOrDefault(Level_AB_Test_Key, A_Group);
        int? file = group != A_Group
            ? tables.GetTableByID<TableLevelInfo_B>(levelNumber)?.fileId
            : tables.GetTableByID<TableLevelInfo>(levelNumber)?.fileId;
        if (file == null)
        {
            return "";
        }

        return AssetLoaderUtils.GetText(Folder, string.Create(CultureInfo.InvariantCulture, $"{LevelDesign.Level_prefix}{file}"));
    }

    /// <summary>Makes the level's design the current one; when there is none, nothing changes.</summary>
    public void loadLevel(int levelNumber)
    {
        if (known?.number == levelNumber)
        {
            currLevelDesign = known;
        }
        else
        {
            loadLevel(levelNumber, GetABTestLevelContent(levelNumber));
        }
    }

    /// <summary>Reads the level's design from the text and makes it the current one.</summary>
    /// <returns>Whether there is one.</returns>
    public bool loadLevel(int levelNumber, string? levelStr)
    {
        if (string.IsNullOrEmpty(levelStr))
        {
            return false;
        }

        try
        {
            var design = EditorLevelDesignParse(levelStr);
            design.number = levelNumber;
            currLevelDesign = known = design;
            return true;
        }
        catch (FormatException fault)
        {
            Log.Error($"Level {levelNumber} can't be read: {fault.Message}");
            return false;
        }
    }

    /// <summary>Starts a level; any number below 1 stands for the player's next one.</summary>
    /// <returns>Whether there is one that can be played.</returns>
    public bool StartLevel(int levelNumber)
    {
        levelNumber = levelNumber < 1 ? PlayedLevel.GetNext().Number : levelNumber;
#if DEBUG
        if (TestLevelDownload.TryStart(levelNumber))
        {
            return true;
        }
#endif
        loadLevel(levelNumber);
        if (known?.number == levelNumber)
        {
            return StartLevel(known);
        }

        Log.Error($"No Design: level {levelNumber}");
        return false;
    }

    /// <summary>Starts a copy of the design, so that nothing that happens in play reaches the design itself.</summary>
    /// <returns>Whether it can be played.</returns>
    public bool StartLevel(LevelDesign levelSesign)
    {
        if (DesignCheck.FindFaults(levelSesign) is { Count: > 0 } faults)
        {
            Log.Error($"Level {levelSesign.number} ({levelSesign}) can't be played: {string.Join("; ", faults)}");
            return false;
        }

        currLevelDesign = LevelDesign.selected = levelSesign.Clone();
        if (!GameBase.InGame)
        {
            GameBase.Instance.SwitchScene(GameBase.Scenes.Game);
        }
        else
        {
            SessionAssistant.main.StartSession(currLevelDesign);
        }

        return true;
    }

    public bool NextLevel() => StartLevel(0);
}
