using Ostrel.Scenes;

namespace Stage;

/// <summary>
/// A small scene of its own that shows a part of the engine or the game. Derived classes build it in "OnCreate" below
/// their object, which is a canvas as large as the window; the camera of the UI sees it all. Classes are found by their names.
/// </summary>
public abstract class Sample : StageletBehaviour, IUiElement
{
    /// <summary>One line for the list.</summary>
    public virtual string About => "";
}
