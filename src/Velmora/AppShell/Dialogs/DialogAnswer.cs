namespace Velmora.AppShell.Dialogs;

/// <summary>How a player leaves the common dialog.</summary>
public enum DialogAnswer
{
    Ok,
    Cancel,

    /// <summary>By the cross.</summary>
    Close,
}
