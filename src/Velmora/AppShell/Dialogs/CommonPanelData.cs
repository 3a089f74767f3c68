namespace Velmora.AppShell.Dialogs;

/// <summary>What the common dialog asks. Its texts may be keys, such as "&amp;key.UI_GENERAL_BUTTON_Ok".</summary>
public sealed record CommonPanelData
{
    public string title { get; init; } = "";

    public string message { get; init; } = "";

    public bool displayCloseBtn { get; init; } = true;

    public string okBtnName { get; init; } = "&key.UI_GENERAL_BUTTON_Ok";

    /// <summary>What OK does instead of closing the dialog, such as opening the store.</summary>
    public Action? clickOkNotClose { get; init; }

    /// <summary>Without a name there is only the OK button.</summary>
    public string cancelBtnName { get; init; } = "";

    /// <summary>Whether OK loses something: then the other answer is the green one.</summary>
    public bool isOkLoss { get; init; }

    /// <summary>Whether it tells that something didn't work.</summary>
    public bool isFailure { get; init; }

    /// <summary>What the dog does who sits on the panel; without a word he isn't there.</summary>
    public string dog { get; init; } = "";
}
