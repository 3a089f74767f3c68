/*
 * Loads a sound clip by its bare name from the exported sounds.
 */
using Ostrel.Sound;
using Velmora.ClientCore.Resources;

namespace Velmora.Tests.ClientCore.Sound;

internal static class SoundBank
{
    public static AudioClip Load(string name) => ResourcesManager.Instance.LoadResource<AudioClip>("ResCommon/Export/Sound/" + name)!;
}
