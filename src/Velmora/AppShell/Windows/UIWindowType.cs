namespace Velmora.AppShell.Windows;

/// <summary>The kinds of windows. Their names are the folders of their templates.</summary>
public enum UIWindowType
{
    /// <summary>Takes the place of the window that is open.</summary>
    Normal = 0,

    /// <summary>Lies over the others.</summary>
    PopupTip = 1,

    /// <summary>Lies below all others and stays when they come and go, such as the home screen.</summary>
    Fixed = 2,
}
