using Ostrel.Drawing;

namespace Ostrel.Dioramas;

/// <summary>Fine shade in creases and where things touch, which the baked light is too coarse for. It is drawn over the finished picture.</summary>
/// <param name="Strength">How much light a full crease loses, from 0 to 1.</param>
/// <param name="Radius">How far around a point it looks, in metres.</param>
/// <param name="Samples">In how many places it looks.</param>
/// <param name="Relief">What stands out by so much throws full shade, in metres.</param>
/// <param name="Bias">What stands out by less than this throws none, in metres.</param>
/// <param name="BiasPage">Its red multiplies the bias; it lies over the picture pixel by pixel, again and again.</param>
/// <param name="Grain">The size of the pattern in which neighbouring pixels look in other directions, in pixels.</param>
/// <param name="ChecksRange">Whether things far in front throw no shade on what they only seem to touch.</param>
public sealed record Occlusion(float Strength, float Radius, int Samples, float Relief, float Bias, Page? BiasPage, float Grain, bool ChecksRange)
{
    internal Shader CreateShader() => DioramaShaders.Create(
        "distances.vert",
        $"const int samples = {Samples};\nconst bool checksRange = {Write(ChecksRange)}, hasBiasPage = {Write(BiasPage != null)};\n",
        "occlusion.frag");

    private static string Write(bool value) => value ? "true" : "false";
}
