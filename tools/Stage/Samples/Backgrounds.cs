/*
 * Fills a grid with one picture for each chapter, so that the backdrops can be compared side by
 * side. OnCreate loads each picture by its chapter's number and hangs a child with an effect field
 * and a BackdropLife below it; the latter is told which picture it belongs to.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Widgets;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>What lies behind the levels of each chapter, as a wide window shows it.</summary>
public sealed class Backgrounds : Sample
{
    /// <summary>
    /// Chapters count from 1 and the number is part of the sprite's name, so 9 here would also ask
    /// for bg_game_chapter9.
    /// </summary>
    private const int Chapters = 8;

    /// <summary>Two side by side fill a square window.</summary>
    private static readonly Vector2 Size = new(700, 292);

    public override string About => "the backgrounds of the levels, by chapter";

    protected override void OnCreate()
    {
        var grid = Node.Add<Grid>();
        (grid.CellSize, grid.Spacing) = (Size, new(4));
        for (int chapter = 1; chapter <= Chapters; chapter++)
        {
            var picture = new Scenode($"{chapter}", Node).Add<Image>();
            picture.Rect.Size = Size;
            picture.Sprite = ResourcesManager.Instance.LoadResource<Sprite>($"Match3Submodule/Export/Texture/chapterScene/bg_game_chapter{chapter}");
            var life = new Scenode("Life", picture.Node).Add<EffectField>();
            life.Book = ResourcesManager.Instance.LoadResource<EffectBook>("Match3Submodule/Export/Effects/backdrops");
            life.Node.Add<BackdropLife>().Backdrop = picture;
        }
    }
}
