namespace Ostrel.Scenes;

/// <summary>Marks components that need a UI rectangle; their object gets a <see cref="RectTransform"/>.</summary>
public interface IUiElement;
