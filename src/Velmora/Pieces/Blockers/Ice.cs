using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.Board.View;

namespace Velmora.Pieces.Blockers;

/// <summary>Ice over a piece, which lies still in it. The first clear beside it, or blow, breaks it.</summary>
public sealed class Ice : IBlock, IDestroyable, INeedToBeSetup, IWitness
{
    private const float Shiver = .4f;

    private static readonly PerGame<SlotRenderer?> Renderer = new();

    /// <summary>The template of what shows all ice of the board as one.</summary>
    public string slotRenderer = "";

    public override bool CanItContainChip() => true;

    public void OnSetupByContentInfo(Slot slot, SlotContent info) => Show();

    public void OnSetup(Slot slot) => Show();

    public void OnContentDestroyed(ISlotContent content) => HitIfBeside(content);

    public override void InvalidClick() => slot?.chip?.animator?.Play("Pressed", Shiver);

    public override void OnStartDestroying()
    {
        Show();
        Burst(EffectRows.Ice);
        SetFree();
    }

    private void Show()
    {
        if (!Renderer.Value.IsAlive())
        {
            Renderer.Value = Content.GetPrefab(slotRenderer, ContentType.Main)!.Instantiate(FieldAssistant.main.sceneFolder).Get<SlotRenderer>();
        }

        Renderer.Value.Rebuild(GetAll<Ice>(static ice => !ice.destroying && ice.slot != null).ConvertAll(static ice => ice.slot!.position));
    }
}
