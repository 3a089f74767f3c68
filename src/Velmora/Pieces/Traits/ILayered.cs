namespace Velmora.Pieces.Traits;

/// <summary>Each hit takes a layer; the last one destroys it.</summary>
public interface ILayered
{
    int layer { get; set; }

    int destroyLayerReward { get; }

    int GetLayerCount();

    void OnChangeLayer(int layer);
}
