using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;

namespace Velmora.Decoration.Story;

/// <summary>Reports how far new players get in the story.</summary>
internal static class FirstSteps
{
    /// <summary>A line is being read.</summary>
    public static void Report(int dialogueID)
    {
        TessalyPos? step = dialogueID switch
        {
            8000401 => TessalyPos.ShowFirstDialogWithMarenAndTobin,
            8000403 => TessalyPos.ShowSecondDialogBetweenMarenAndTobin,
            8000405 => TessalyPos.ShowBuildSofaDialog,
            _ => null,
        };
        if (step is { } known)
        {
            TessalyCommon.Instance.InvokeTessalyCommonPosEvent(known);
        }
    }
}
