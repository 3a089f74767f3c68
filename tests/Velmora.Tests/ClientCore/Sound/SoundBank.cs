using Ostrel.Sound;
using Velmora.Net.Bundles;

namespace Velmora.Tests.ClientCore.Sound;

internal static class SoundBank
{
    public static AudioClip Load(string name) => ResourcesManager.Instance.LoadResource<AudioClip>("ResCommon/Export/Sound/" + name)!;
}
