namespace Velmora.DebugTools.Commands;

/// <summary>A command of the developer's menu.</summary>
/// <param name="TitleStr">What its button says.</param>
/// <param name="About">The same in English, and what it reads from the two fields.</param>
/// <param name="ClickCallBack">Hears what stands in the two fields.</param>
public sealed record DebugCfg(string TitleStr, string About, Action<string, string> ClickCallBack);
