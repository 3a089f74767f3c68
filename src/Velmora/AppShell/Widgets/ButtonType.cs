/*
 * Label that a ButtonClickAudio carries, without any effect on its sound.
 */
namespace Velmora.AppShell.Widgets;

public enum ButtonType
{
    Close = 0,
    Normal = 1,
}
