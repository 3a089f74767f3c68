using Ostrel.Dioramas;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Velmora.Decoration.Rooms;

/// <summary>Shades creases and places where things touch, on the object of a room's view. All numbers are shares of what suits a room.</summary>
public sealed class FastAO : StageletBehaviour
{
    /// <summary>In how many places each pixel looks around.</summary>
    public enum SampleCount
    {
        Low,
        Medium,
        High,
        Overkill,
    }

    public float intensity { get; set => Set(ref field, value); } = 1;

    public float sampleRadius { get; set => Set(ref field, value); } = 1;

    /// <summary>Whether things far in front throw no shade on what they only seem to touch.</summary>
    public bool rangeCheck { get; set => Set(ref field, value); } = true;

    /// <summary>How far something has to stand out for full shade.</summary>
    public float scale { get; set => Set(ref field, value); } = 1;

    /// <summary>Its red multiplies the bias, from pixel to pixel.</summary>
    public Sprite? biasTexture { get; set => Set(ref field, value); }

    /// <summary>The size of the grain.</summary>
    public float randomSize { get; set => Set(ref field, value); } = 1;

    /// <summary>How far something has to stand out for any shade.</summary>
    public float bias { get; set => Set(ref field, value); } = 1;

    public SampleCount sampleCount { get; set => Set(ref field, value); } = SampleCount.Medium;

    protected override void OnEnable() => Apply();

    protected override void OnDisable()
    {
        // The view may have gone before, when both go.
        if (Node.TryGet<DioramaView>() is { } view)
        {
            view.Occlusion = null;
        }
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsEnabled)
        {
            Apply();
        }
    }

    private void Apply() => Node.Get<DioramaView>().Occlusion = new Occlusion(
        Strength: Math.Clamp(.38f * intensity, 0, 1),
        Radius: .05f * sampleRadius,
        Samples: sampleCount switch
        {
            SampleCount.Low => 4,
            SampleCount.Medium => 6,
            SampleCount.High => 12,
            _ => 24,
        },
        Relief: .02f * scale,
        Bias: .002f * bias,
        BiasPage: biasTexture?.Page,
        Grain: randomSize,
        ChecksRange: rangeCheck);
}
