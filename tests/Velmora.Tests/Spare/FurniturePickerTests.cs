/*
 * Plays through furnishing a room and ending a house tour, on nodes put together by hand. A press
 * on a place makes SelectSlotUI slide in its panel, and the index given to OnSelectingImage
 * decides which furniture of the pressed PositionSlots stands there. Places are pressed through
 * the game's own input, while pictures are chosen by calling the method directly.
 */
using System.Numerics;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.Spare;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Spare;

public sealed class FurniturePickerTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>A press on a place opens the panel for it, a picture there furnishes it, and a press beside all places closes the panel.</summary>
    [Fact]
    public void WhatIsChosenStandsInThePlaceThatWasPressed()
    {
        var choice = AddControl("Choice", default).Add<SelectSlotUI>();
        var panel = new Scenode("Panel", choice.Node).Rect;
        var place = AddControl("Place", new Vector2(0, 300)).Add<PositionSlots>();
        place.m_TipPlane = new Scenode("Tip", place.Node);
        // These dormant nodes are the models to choose from; index 1 has an offset, which the
        // placed piece must show.
        place.m_Slots.AddRange([Scenode.CreateDormant("Chair").Add<Furniture>(), Scenode.CreateDormant("Stool").Add<Furniture>()]);
        place.m_Slots[1].m_Offset = new Vector3(1, 2, 0);
        new Scenode("Hand").Add<HomeSesign>();

        game.Click(place.Node);
        game.Game.Run(.6);
        Assert.True(choice.Showing);
        // The panel rests at 80 when open and at -80 when closed; .6 seconds are enough for the
        // way.
        Assert.Equal(80, panel.AnchoredPosition.Y, 1f);

        choice.OnSelectingImage(0);
        choice.OnSelectingImage(1);
        // The stool replaces the chair, and 7 lies beyond the two models and changes nothing.
        choice.OnSelectingImage(7);
        game.Game.Frame();
        Assert.Equal(["Tip", "Stool"], place.Node.Children.Select(static child => child.Name));
        Assert.Equal(new Vector3(1, 2, 0), place.Node.Find("Stool").Transform.LocalPosition);
        Assert.False(place.m_TipPlane.IsActive);

        choice.OnSelectingImage(PositionSlots.NOTHING);
        game.Game.Frame();
        // Without furniture the tip is the only child left and is visible again.
        Assert.True(Assert.Single(place.Node.Children).IsActive);

        game.Click(choice.Node);
        game.Game.Run(.6);
        Assert.False(choice.Showing);
        Assert.Equal(-80, panel.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void AButtonInTheRoomEndsTheTourAndGoesWithIt()
    {
        PopWindowBuilder.Pop(PopName.UIShowHousePanel);
        game.Game.Run(.5);
        var button = AddControl("Tour", default).Add<UIShowHouse>();
        // The button sits below UIShowHouse under this name, and a frame passes before OnBack is
        // tried.
        new Scenode("BtnStopShowHouse", button.Node).Add<Ostrel.UI.Button>();
        game.Game.Frame();
        Assert.True(button.OnBack());
        game.Game.Run(.5);
        Assert.Equal("", WindowGame.Shown);
        Assert.False(button.IsAlive());
    }

    private static Scenode AddControl(string name, Vector2 at)
    {
        var node = new Scenode(name, UiRoot.Instance.Node);
        node.Rect.Size = new Vector2(100);
        node.Rect.AnchoredPosition = at;
        return node;
    }
}
