/*
 * Plays the talks of the story in an endless round, with the arrow keys leading to the one before
 * or after. FindTalks collects the first lines once, and _index says which of them is on. Run
 * shows that talk, waits and moves the index on, while Begin sets the index and starts Run afresh.
 */
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Story;

namespace Stage.Samples;

/// <summary>All talks of the story, one after the other.</summary>
public sealed class Talks : Sample, IEveryFrame
{
    private List<int> _talks = [];
    private TalkBox _box = null!;
    private int _index;

    public override string About => "all talks of the story; left and right lead to others. \"talk:NUMBER\" begins with one of them";

    /// <param name="first">The first line of the talk with which it begins.</param>
    public void Begin(int first)
    {
        // The number is the ID of a first line, not a position in the list. A line from the middle
        // of a talk is not found and ends in the exception.
        _index = _talks.IndexOf(first);
        if (_index < 0)
        {
            throw new FileNotFoundException($"There is no talk {first}. There are {string.Join(", ", _talks)}.");
        }

        // Without this the old Run would go on beside the new one, and both would move _index and
        // use the same box.
        StopAllRoutines();
        StartRoutine(Run());
    }

    public void EveryFrame()
    {
        var window = RunningGame.Current.Host.Window;
        int step = window.WasPressed(Key.Left) ? -1 : window.WasPressed(Key.Right) ? 1 : 0;
        if (step != 0)
        {
            // Adding the count keeps the remainder from being negative: with 10 talks, left from 0
            // gives (0 - 1 + 10) % 10 = 9.
            Begin(_talks[(_index + step + _talks.Count) % _talks.Count]);
        }
    }

    protected override void OnCreate()
    {
        _talks = FindTalks();
        var ground = new Scenode("Ground", Node).Add<Image>();
        ground.Sprite = ResourcesManager.Instance.LoadResource<Sprite>("Match3Submodule/Export/Texture/chapterScene/bg_game_chapter1");
        ground.Node.Add<Backdrop>();
        var box = ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Parts/TalkBox")!.Instantiate(Node);
        TextLocaleHelper.SetTextLocale(box, withInactive: true);
        _box = box.Get<TalkBox>();
        StartRoutine(Run());
    }

    /// <summary>The lines to which no other one leads.</summary>
    private static List<int> FindTalks()
    {
        var lines = TableManager.Instance.GetTable<TableDialogue>();
        // A talk is a chain of lines linked by Dialogue_Next_ID, so a line that no link names must
        // be the start of one.
        var followers = lines.Select(static line => line.Dialogue_Next_ID).ToHashSet();
        return [.. lines.Where(line => line.Dialogue_Des.Length > 0 && !followers.Contains(line.id)).Select(static line => line.id)];
    }

    private IEnumerator<Wait> Run()
    {
        while (true)
        {
            yield return Wait.For(_box.ShowDialogue(_talks[_index]));
            yield return Wait.Seconds(.5f);
            _index = (_index + 1) % _talks.Count;
        }
    }
}
