namespace Velmora.Board.Traits;

/// <summary>Each hit takes a layer; the last one destroys it.</summary>
public interface ILayered
{
    int layer { get; set; }

    /// <summary>Called after each hit but the last one.</summary>
    /// <param name="layer">How many are left.</param>
    void OnChangeLayer(int layer);
}
