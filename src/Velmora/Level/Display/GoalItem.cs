using System.Globalization;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Resources;

namespace Velmora.Level.Display;

/// <summary>A goal of a level in a window: its picture, and how many pieces it asks for.</summary>
public sealed class GoalItem : StageletBehaviour, IUiElement
{
    /// <summary>An item for each goal, and for each colour of a goal that asks for several.</summary>
    public static List<GoalItem> CreateAll(List<LevelGoalInfo> goals, Scenode parent)
    {
        var items = new List<GoalItem>();
        foreach (var goal in goals)
        {
            int colors = goal.HasParameter("targetColorCount") ? goal["targetColorCount"].Int : 0;
            if (colors < 1)
            {
                Add(goal, ItemColor.Unknown, -1);
            }

            for (int i = 0; i < colors; i++)
            {
                var target = goal[string.Create(CultureInfo.InvariantCulture, $"count_{i}")];
                Add(goal, target.ItemColor, target.Int);
            }
        }

        return items;

        void Add(LevelGoalInfo goal, ItemColor color, int count)
        {
            var node = ResourcesManager.Instance.LoadResource<Scenode>(PopWindow.Prefab_Item_Prefix + nameof(GoalItem))!.Instantiate(parent);
            var item = node.GetOrAdd<GoalItem>();
            item.SetData(goal, color, count);
            items.Add(item);
        }
    }

    /// <param name="levelGoalInfo">The goal.</param>
    /// <param name="itemColor">Its colour, if it asks for one.</param>
    /// <param name="count">How many of that colour; less than 0 for what the goal itself says.</param>
    public void SetData(LevelGoalInfo levelGoalInfo, ItemColor itemColor, int count)
    {
        count = count < 0 ? levelGoalInfo["count"].Int : count;
        Node.Get<Image>("TargetImage").Sprite = GoalPictures.Find(levelGoalInfo.goalId, itemColor);
        Node.Get<Label>("TargetText").Text = count.ToString(CultureInfo.CurrentCulture);
    }
}
