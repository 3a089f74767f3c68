namespace Ostrel.Scenes;

/// <summary>Where scenes come from.</summary>
public interface ISceneSource
{
    /// <summary>Loads what the scene needs, in short steps that yield the share that is done.</summary>
    IEnumerator<float> Prepare(string name);

    /// <summary>The template whose children are the scene's roots.</summary>
    Scenode GetTemplate(string name);
}
