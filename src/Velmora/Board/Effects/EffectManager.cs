using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.AppShell.Services;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Traits;
using Velmora.Board.View;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Sound;

namespace Velmora.Board.Effects;

/// <summary>
/// Plays what is seen and heard on the board. It stands beside the board's <see cref="EffectField"/>; where there is none, as in
/// a game that nobody watches, nothing is shown.
/// </summary>
public sealed class EffectManager : StageletBehaviourAssistant<EffectManager>
{
    private const string Book = "Match3Submodule/Export/Effects/board";
    private const string Symbols = "Match3Submodule/Export/Texture/effects/symbol-";

    private readonly Look?[] tiles = new Look?[ItemColorUtils.physiscalColors.Length];
    private readonly Dictionary<(Sprite, ItemColor), Look> pieces = [];

    public EffectField Field { get; private set; } = null!;

    /// <summary>Shows the effect of a row of the table.</summary>
    public static EffectHandle Show(int row, in Cue cue) =>
        main != null && TableManager.Instance.GetTableByID<TableEffectAndSound>(row) is { effectName.Length: > 0 } entry
            ? main.Field.Play(entry.effectName, cue)
            : default;

    public static EffectHandle Show(string effect, in Cue cue) => main == null ? default : main.Field.Play(effect, cue);

    /// <summary>Lets an effect that goes on die away.</summary>
    public static void Stop(EffectHandle handle)
    {
        if (main != null)
        {
            main.Field.Stop(handle);
        }
    }

    /// <summary>Plays the sound of a row of the table.</summary>
    public static void PlaySound(int row)
    {
        if (main != null && TableManager.Instance.GetTableByID<TableEffectAndSound>(row) is { Sound_ID: > 0 } entry)
        {
            TessalyCommon.Instance.m_Music.PlaySound(entry.Sound_ID);
        }
    }

    /// <summary>Plays the first sound of the table whose files bear that name.</summary>
    public static void PlaySound(string name)
    {
        if (main != null)
        {
            MixingDesk.Play(name);
        }
    }

    public static void ShowAndPlay(int row, in Cue cue)
    {
        Show(row, cue);
        PlaySound(row);
    }

    /// <summary>The colours and pictures of a piece, for what becomes of it.</summary>
    public static Look? GetLook(ISlotContent piece)
    {
        if (main == null)
        {
            return null;
        }

        var color = piece is IColored colored && colored.color.IsPhysicalColor() ? colored.color : ItemColor.Unknown;
        return piece is IDefaultSlotContent && color != ItemColor.Unknown ? main.GetTileLook(color) : main.GetPieceLook(piece.IconRenderer, color);
    }

    /// <summary>The colours of a tile.</summary>
    public static Look? GetLook(ItemColor color) => main != null && color.IsPhysicalColor() ? main.GetTileLook(color) : null;

    public Motion? FindMotion(string name) => Field.Book?.GetMotion(name);

    protected override void OnCreate()
    {
        Field = Node.GetOrAdd<EffectField>();
        Field.Book = ResourcesManager.Instance.LoadResource<EffectBook>(Book);
        AddView(EffectLayers.Back, BoardOrders.Back).Layer = BoardLayers.Field;
        AddView(EffectLayers.Middle, BoardOrders.Veils).Layer = BoardLayers.Field;
        AddView(EffectLayers.Front | EffectLayers.Top, BoardOrders.Front);
    }

    private Scenode AddView(EffectLayers layers, int order)
    {
        var view = new Scenode(layers.ToString(), Node).Add<EffectView>();
        view.Field = Field;
        view.Layers = layers;
        view.Order = order;
        return view.Node;
    }

    private Look GetTileLook(ItemColor color)
    {
        string name = color.ToString().ToLowerInvariant();
        return tiles[(int)color] ??= new Look(
            Field.Book?.GetPalette(name),
            ResourcesManager.Instance.LoadResource<Sprite>("Match3Submodule/Export/Texture/board/tile-" + name),
            ResourcesManager.Instance.LoadResource<Sprite>(Symbols + name));
    }

    /// <summary>Its picture, with the colours of the tiles if it has one of theirs.</summary>
    private Look GetPieceLook(SpriteVisual? icon, ItemColor color)
    {
        if (icon == null || icon.Sprite is not { } sprite)
        {
            return Look.Plain;
        }

        if (!pieces.TryGetValue((sprite, color), out var look))
        {
            look = color == ItemColor.Unknown ? new Look(Piece: sprite) : GetTileLook(color) with { Piece = sprite };
            pieces[(sprite, color)] = look;
        }

        return look;
    }
}
