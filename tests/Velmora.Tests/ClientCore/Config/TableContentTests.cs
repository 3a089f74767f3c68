/*
 * Loads the real content and looks for references in its tables that lead nowhere: to rows, texts,
 * pictures, models, sounds or effects. Each test walks some tables with Rows and Follow, or loads
 * resources through Check and CheckModel, and these add what is wrong to the list of faults.
 * FindNoFaults closes each test and fails it with the whole list at once, so that one run shows
 * all that the test has found. Malformed numbers and missing single rows throw at once instead.
 */
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Figures;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Sound;
using Ostrel.Windowless;
using Velmora.Board.Contents;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;

namespace Velmora.Tests.ClientCore.Config;

/// <summary>Reads the tables that the players get, and follows whatever points from one to another.</summary>
public sealed class TableContentTests : IDisposable
{
    private const string Icons = "Match3Submodule/Export/Texture/public/";
    private const string Pictures = "ResCommon/Export/TextureRes/";
    private const string EffectBookPath = "Match3Submodule/Export/Effects/board";

    private readonly WindowlessGame game = new(ContentLocation.Find());
    /// <summary>
    /// Filled by Check and Follow, and read only by FindNoFaults; a test that didn't end with that
    /// call would pass in spite of its faults.
    /// </summary>
    private readonly List<string> faults = [];

    /// <summary>
    /// Field initializers run before this body, so the game with its content is there when the
    /// tables get their folder.
    /// </summary>
    public TableContentTests() => TableManager.Instance.InitLocation("ResCommon/Export/configs/");

    public void Dispose() => game.Dispose();

    [Fact]
    public void EveryTextHasItsWords()
    {
        var keys = Rows<TableLocaleEN>().Select(row => row.key).ToHashSet();
        // The row types are only known at run time, so GetTable is closed over each of them by
        // reflection.
        var getTable = typeof(TableManager).GetMethod(nameof(TableManager.GetTable))!;
        foreach (var type in typeof(TableBase).Assembly.GetTypes().Where(IsShipped))
        {
            // The locale table holds the words themselves, so it gets an empty list of fields and
            // its rows are passed over.
            var texts = type.GetFields().Where(field => field.FieldType == typeof(string) && type != typeof(TableLocaleEN)).ToArray();
            foreach (object row in (IEnumerable<object>)getTable.MakeGenericMethod(type).Invoke(TableManager.Instance, null)!)
            {
                foreach (string text in texts.Select(field => (string)field.GetValue(row)!))
                {
                    bool isKey = text.StartsWith("&key.", StringComparison.Ordinal);
                    // Without its first five characters "&key.UI_Goal" is looked up as "UI_Goal";
                    // a text without that start is taken as it is and needs no row.
                    Check(!isKey || keys.Contains(text["&key.".Length..]), $"{type.Name} {((TableBase)row).GetID()}: no words for {text}");
                }
            }
        }

        FindNoFaults();
    }

    [Fact]
    public void TheStoryHoldsTogether()
    {
        Follow<TableDialogue, TableDialogue>(row => [row.Dialogue_Next_ID]);
        Follow<TableDialogue, TableGuide>(row => [row.Guide_ID]);
        Follow<TableDialogue, TableNPC>(row => [row.Dialogue_NPC]);
        Follow<TableGuide, TableDialogue>(row => [row.Guide_Get_Dialogue]);
        Follow<TableNewUser, TableMainTask>(row => [row.main_task]);
        Follow<TableMainTask, TableMainTask>(row => [row.Task_Next_ID]);
        Follow<TableMainTask, TableDialogue>(row => [row.Task_Get_Dialogue, row.Task_Fin_Dialogue]);
        Follow<TableMainTask, TableNPC>(row => [row.Chapter_NPC_ID]);
        Follow<TableMainTask, TableRoomTask>(row => [row.Room_Task_ID]);
        // A reward such as "1,50" gives only its first number, 1, to be followed; the amount is
        // not an id.
        Follow<TableMainTask, TableGoods>(row => new[] { row.Task_Rewards_1, row.Task_Rewards_2, row.Task_Rewards_3 }.SelectMany(Goods));
        Follow<TableRoomTask, TableMainTask>(row => [row.Task_Main_ID]);
        Follow<TableRoomTask, TableRoom>(row => [row.Task_Room]);
        Follow<TableRoomTask, TableDialogue>(row => [row.Task_Get_Dialogue, row.Task_Fin_Dialogue]);
        // Spots in room 9999 have no item to furnish, so their column isn't followed.
        Follow<TableRoomTask, TableRoomItem>(row => row.Task_Room == 9999 ? [] : [row.Task_Type_Conf]);
        Follow<TableRoomTask, TableRoomTask>(row => Numbers(row.Task_Next_ID));
        Follow<TableRoomItem, TableGoods>(row => Numbers(row.Room_Item_Coupon_Type));
        Follow<TableRoomItem, TableRoomItemStyleResource>(row => Numbers(row.Room_Item_Style_ID));

        // A spot that two others open would become new again after it was furnished.
        var opened = Rows<TableRoomTask>().SelectMany(row => Numbers(row.Task_Next_ID)).ToList();
        // If spots 3 and 4 both listed 5, the list would hold 5 twice and be longer than its
        // distinct values.
        Check(opened.Count == opened.Distinct().Count(), "a spot is opened twice");

        FindNoFaults();
    }

    [Fact]
    public void TheHouseHasItsPicturesAndModels()
    {
        foreach (var npc in Rows<TableNPC>())
        {
            // The part before the first hyphen names the figure and the part after the last one
            // its animation. Without a hyphen both are the whole name.
            string[] name = npc.NPC_Res.Split('-');
            var person = ResourcesManager.Instance.LoadResource<FigureData>($"{Pictures}NPC/Default/{name[0]}");
            Check(person?.Animations.ContainsKey(name[^1]) == true, $"nobody is {npc.NPC_Res}");
        }

        // The last card only tells that more rooms will come.
        foreach (var chapter in Rows<TableMainTask>().Where(chapter => chapter.id != 9999))
        {
            var spots = Rows<TableRoomTask>().Where(spot => spot.Task_Main_ID == chapter.id).ToList();
            // The first spot's room stands for the whole chapter, so a chapter needs at least one
            // spot, and that spot an existing room.
            var room = TableManager.Instance.GetTableByID<TableRoom>(spots[0].Task_Room)!;
            Check<Sprite>($"{Pictures}Chapterdefault/{chapter.Chapter_Pic_OriRes}");
            Check<Sprite>($"{Pictures}Chapterdefault/{chapter.Chapter_Pic_FinRes}");
            Check<Sprite>($"{Pictures}BluePrint/{chapter.id}/{room.Blueprint_Res}");
            CheckModel($"SceneModel/{chapter.id}_{room.Room_Mod_Res}/{room.Room_Mod_Res}");
            foreach (var spot in spots)
            {
                Check<Sprite>(Icons + spot.Task_Icon);
                // The item is found by the spot's own id, not by Task_Type_Conf, so a spot and its
                // item must share their id.
                var item = TableManager.Instance.GetTableByID<TableRoomItem>(spot.id)!;
                foreach (int id in Numbers(item.Room_Item_Style_ID))
                {
                    var style = TableManager.Instance.GetTableByID<TableRoomItemStyleResource>(id);
                    string model = style!.Room_Item_Style_Mod_Res;
                    Check<Sprite>($"{Pictures}Item/{chapter.id}/{style.Room_Item_Style_Pic_Res}");
                    // The folder is the model's name without its last three characters: "sofa_01"
                    // lies in "sofa".
                    CheckModel($"SpriteModel/{chapter.id}_{room.Room_Mod_Res}/{model[..^3]}/{model}");
                }
            }
        }

        FindNoFaults();
    }

    [Fact]
    public void TheBoardHoldsTogether()
    {
        Follow<TableEffectAndSound, TableSound>(row => [row.Sound_ID]);
        foreach (var row in Rows<TableSound>())
        {
            string[] type = row.Sound_Type.Split(' ');
            // These three types carry a number of files: "steps 2" gives 2, and the sound's path
            // then ends in "_2". Only the file with that highest number is looked for. Other types
            // give 0 and use the path as it stands.
            int files = type[0] is "steps" or "turns" or "tune" ? int.Parse(type[1]) : 0;
            Check<AudioClip>(files == 0 ? row.Sound_Res : $"{row.Sound_Res}_{files}");
        }

        var effects = ResourcesManager.Instance.LoadResource<EffectBook>(EffectBookPath)!.EffectNames;
        foreach (var row in Rows<TableEffectAndSound>().Where(row => row.effectName != ""))
        {
            // Some names are followed by a colour.
            Check(effects.Contains(row.effectName.TrimEnd('-')), $"row {row.id}: there is no effect {row.effectName}");
        }

        // Negative ids become 0 here and in the next line, and Follow passes over 0.
        Follow<TableMGuide, TableMShapeDefine>(row => [Math.Max(0, row.maskID)]);
        Follow<TableMGuide, TableGoods>(row => [Math.Max(0, row.guideBoosterID)]);
        var steps = Rows<TableMGuide>().Select(row => row.name).ToHashSet();
        foreach (string step in steps)
        {
            // For "intro_2" the text up to and including the last underscore is "intro_" and the
            // number is 2, so "intro_1" must exist. Only number 0 may lack a forerunner, so a gap
            // anywhere in a chain is found.
            int end = step.LastIndexOf('_') + 1;
            int number = int.Parse(step[end..]);
            Check(number == 0 || steps.Contains($"{step[..end]}{number - 1}"), $"the tutorial never reaches {step}");
        }

        foreach (var row in Rows<TableMatchElement>().Where(row => row.goalIcon != ""))
        {
            Check<Sprite>($"{Icons}fetureIcon_{row.goalIcon}");
        }

        int levels = Rows<TableGame>().Single().levelMax;
        // SequenceEqual also compares order and length: the ids must run 1, 2, 3 up to levelMax,
        // with none missing, doubled, misplaced or left over.
        Check(Enumerable.Range(1, levels).SequenceEqual(Rows<TableLevelInfo>().Select(row => row.id)), "a level is missing");
        var challenge = Rows<TableLevelGroup>().Single();
        Check(Numbers(challenge.seq).Count() == 15, "the daily challenge has 15 levels");
        // A difficulty that stands five times in the sequence needs at least five levels of its
        // own. The last level doesn't count, as the ids must be below levelMax.
        foreach (var wanted in Numbers(challenge.seq).GroupBy(difficulty => difficulty))
        {
            int there = Rows<TableLevelInfo>().Count(row => row.id < levels && row.difficulty == wanted.Key);
            Check(there >= wanted.Count(), $"too few levels of difficulty {wanted.Key}");
        }

        FindNoFaults();
    }

    [Fact]
    public void PiecesAskForTheMovementsAndSoundsOfTheirTemplates()
    {
        var motions = ResourcesManager.Instance.LoadResource<EffectBook>(EffectBookPath)!.MotionNames;
        // Clips name a sound without its folder, so "Sound/crack" is known as "crack".
        string[] sounds = [.. Rows<TableSound>().Select(row => Path.GetFileName(row.Sound_Res))];
        foreach (string name in Rows<TableMatchElement>().Select(row => row.prefabName).Distinct())
        {
            var piece = Content.GetPrefab(name, ContentType.Feature)!;
            if (piece.TryGet<ContentAnimator>() is { } animator)
            {
                CheckClips(animator.clips, animator.GetClipNames(), motions);
            }

            if (piece.TryGet<ContentSound>() is { } sound)
            {
                CheckClips(sound.clips, sound.GetClipNames(), sounds);
            }

            // Checks both ends of each clip: its name must be among those the piece asks for, and
            // what it leads to must be among the known motions or sounds.
            void CheckClips(List<Clip> clips, SortedSet<string> asked, IReadOnlyCollection<string> known) => clips.ForEach(clip =>
            {
                Check(asked.Contains(clip.name), $"{name} never asks for '{clip.name}', only for {string.Join(", ", asked)}");
                Check(known.Contains(clip.clip), $"{name}: there is no '{clip.clip}'");
            });
        }

        FindNoFaults();
    }

    [Fact]
    public void WhatIsSoldAndGivenExists()
    {
        foreach (var row in Rows<TableGoods>().Where(row => row.Icon != ""))
        {
            Check<Sprite>($"{Icons}goods_{row.Icon}");
        }

        Follow<TableMShop, TableGoods>(row => Pairs(row.itemID, row.itemNum, '|'));
        Follow<TableShop, TableGoods>(row => Pairs(row.item_type, row.item_amount, ','));
        // Both columns hold ids of shop rows, although one is called a price.
        Follow<TableStarterPack, TableShop>(row => [row.PackageID, row.OriginPrice]);
        Follow<TableDailyBonus, TableGoods>(row => Pairs(row.GoodsID, row.GoodsCount, ','));
        Follow<TableInvite, TableGoods>(row => Goods(row.Reward));
        Follow<TableFBLogin, TableGoods>(row => Goods(row.Reward));
        Follow<TableLikeUs, TableGoods>(row => Goods(row.Reward));
        Follow<TableWinStreak, TableGoods>(row => Pairs(row.rewardType, row.rewardCount, '|'));
        Follow<TableMakeBreakthrough, TableGoods>(row => [row.rewardType]);
        Follow<TableMakeBreakthroughReward, TableRewardGroup>(row => [row.rewardGroupId]);
        Follow<TableLevelGroup, TableRewardGroup>(row => [row.reward_group_1, row.reward_group_2, row.reward_group_3]);
        Follow<TableRewardGroup, TableRewardPack>(row => Pairs(row.reward_Pack_Group, row.roll_Times, ','));
        Follow<TableRewardPack, TableGoods>(row =>
        {
            // Called only for its check that both lists are equally long; the ids come from the
            // last call below. Follow takes the ids of a row once, so these checks add no fault
            // twice.
            Pairs(row.goodsType, row.randomWeight, '|');
            Check(row.randomStep.Split('|').All(step => int.Parse(step) > 0), $"reward pack {row.id}: a step must be above 0");
            Check(row.goodsType.Split('|').Length == row.randomStep.Split('|').Length, $"reward pack {row.id}: lists of unequal length");
            return Pairs(row.goodsType, row.goodsCount, '|');
        });
        foreach (var reminder in Rows<TableNotification>())
        {
            // A reminder's text is no words but the type of a group, which must have at least one
            // row.
            Check(Rows<TableNotificationGroup>().Any(row => row.type == reminder.text), $"reminder {reminder.id} has no texts");
        }

        FindNoFaults();
    }

    /// <summary>
    /// Row classes without a table in the content are left out, because reading a missing table
    /// logs an error, and FindNoFaults counts logged errors as faults.
    /// </summary>
    private static bool IsShipped(Type type) => type.IsSubclassOf(typeof(TableBase)) && TableManager.Instance.GetTextAsset(type) != null;

    private static IReadOnlyList<T> Rows<T>()
        where T : TableBase, new() => TableManager.Instance.GetTable<T>();

    /// <summary>
    /// An empty text gives no numbers and empty entries are skipped, so "4,,5" gives 4 and 5.
    /// Anything else that is no whole number throws.
    /// </summary>
    private static IEnumerable<int> Numbers(string list) =>
        list.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);

    /// <summary>The goods of a reward such as "1,50".</summary>
    private static IEnumerable<int> Goods(string reward) => Numbers(reward).Take(1);

    /// <summary>
    /// Errors that the game logged while loading count as well, so a table that can't be read fails
    /// the test even if no check noticed it.
    /// </summary>
    private void FindNoFaults()
    {
        string all = string.Join('\n', game.Host.Errors.Concat(faults));
        Assert.True(all == "", all);
    }

    /// <summary>
    /// Notes a fault instead of throwing, so that the checks after it still run.
    /// </summary>
    private void Check(bool isRight, string fault)
    {
        if (!isRight)
        {
            faults.Add(fault);
        }
    }

    /// <summary>Something must lie at the path.</summary>
    private void Check<T>(string path)
        where T : class =>
        Check(ResourcesManager.Instance.LoadResource<T>(path) != null, $"there is no {typeof(T).Name} {path}");

    /// <summary>Models are templates, or texts where nothing draws them yet.</summary>
    private void CheckModel(string name)
    {
        string path = "DecorationSubmodule/Export/Model/" + name;
        var resources = ResourcesManager.Instance;
        // Either kind is enough; the template is only loaded when there is no text at the path.
        bool isThere = resources.LoadResource<TextAsset>(path) != null || resources.LoadResource<Scenode>(path).IsAlive();
        Check(isThere, $"there is no model {path}");
    }

    /// <summary>
    /// Returns the ids for Follow and only compares the number of counts with theirs; the counts
    /// themselves are never parsed. With '|' the ids "1|2" and the counts "5|5" fit, while "1|2"
    /// and "5" add a fault.
    /// </summary>
    private int[] Pairs(string ids, string counts, char separator)
    {
        string[] all = ids.Split(separator, StringSplitOptions.RemoveEmptyEntries);
        int length = counts.Split(separator, StringSplitOptions.RemoveEmptyEntries).Length;
        Check(all.Length == length, $"{ids} and {counts} are of unequal length");
        return Array.ConvertAll(all, int.Parse);
    }

    /// <summary>Every id but 0, which stands for none, must have its row.</summary>
    private void Follow<TFrom, TTo>(Func<TFrom, IEnumerable<int>> ids)
        where TFrom : TableBase, new()
        where TTo : TableBase, new()
    {
        foreach (var row in Rows<TFrom>())
        {
            // A row may give several ids, and each one without a row becomes a fault of its own.
            foreach (int id in ids(row).Where(id => id != 0 && TableManager.Instance.GetTableByID<TTo>(id) == null))
            {
                faults.Add($"{typeof(TFrom).Name} {row.GetID()} points to {typeof(TTo).Name} {id}, which doesn't exist");
            }
        }
    }
}
