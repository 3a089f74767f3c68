using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Sound;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Sound;

namespace Velmora.Spare;

/// <summary>What phones have of their own, as far as a desktop can stand in for them.</summary>
public static class PhoneBridge
{
    private static readonly PerGame<string> SoundFolder = new(static () => "");

    extension(VornixNativeBridge)
    {
        public static string getIMEI() => "";

        public static string getAndroidID() => "";

        public static string getMacAddress() => "";

        public static int GetAndroidSDKVersion() => 0;

        public static bool IsAppInstalled(string packageName) => false;

        /// <summary>A window that is taller than wide counts as a phone held upright.</summary>
        public static ScreenOrientation GetScreenOrientation() =>
            RunningGame.Current.Host.Window is { } window && window.Height >= window.Width ? ScreenOrientation.Portrait : ScreenOrientation.Landscape;

        /// <summary>The system asks by itself whether the game may notify.</summary>
        public static bool IsNotificationPermissionOpen() => true;

        /// <summary>The system's page for notifications; desktops have none for a single game.</summary>
        public static void OpenSettingIOS()
        {
        }

        /// <summary>The system's own request for a rating. Desktops have none; the game asks in a window of its own.</summary>
        public static void ShowRateUsViewController(params ReadOnlySpan<string> texts)
        {
        }

        /// <summary>Keeps something beyond the life of the installation, which a desktop doesn't.</summary>
        public static void SaveDataToKeyChain(string key, string data)
        {
        }

        public static string GetDataFromKeyChain(string key) => "";

        /// <summary>Names the folder of the packaged content in which the sounds below lie.</summary>
        public static void InitSound(string path) => SoundFolder.Value = path.TrimEnd('/');

        /// <summary>Makes a sound ready; 0 when there is none of that name.</summary>
        public static int LoadSound(string soundName) => FindSound(soundName) == null ? 0 : AudioManager.GetNativeAudioId();

        /// <returns>The id by which it can be stopped, or <see cref="AudioManager.NoSound"/>.</returns>
        public static int PlaySound(string soundName, bool loop) =>
            !AudioManager.SoundClose && FindSound(soundName) is { } sound ? AudioManager.PlaySound(sound, loop) : AudioManager.NoSound;

        public static void StopSound(int soundId) => AudioManager.StopSoundById(soundId);

        /// <summary>Lets one hear whether sounds reach the player.</summary>
        public static void TestSound() => MixingDesk.Play("toggle_on");

        /// <summary>The content of an enciphered file.</summary>
        /// <exception cref="System.Security.Cryptography.CryptographicException">It is damaged.</exception>
        public static byte[] DecryptFile(string filePath) => EncryptDecrypt.DecryptBytes(File.ReadAllBytes(filePath))!;
    }

    private static AudioClip? FindSound(string name) => PackagedResources.Load<AudioClip>(SoundFolder.Value.Length == 0 ? name : $"{SoundFolder.Value}/{name}");
}
