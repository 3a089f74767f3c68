/*
 * Carries the wording and link from VornixNativeBridge.ShowPrivacy to the PrivacyDialog.
 */
namespace Velmora.ClientCore.Machine;

public sealed record PrivacyTexts(string Title, string Message, string LinkTitle, string LinkUrl, string AgreeTitle, string CancelTitle);
